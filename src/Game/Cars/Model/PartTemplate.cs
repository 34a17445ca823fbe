using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Unused: names the object of another model from which this one was copied.</summary>
public sealed class PartTemplate : Component
{
    /// <summary>How much of the other object was copied.</summary>
    public enum CopyType
    {
        CopyAllChildren = 0,
        CopyRoot = 1,
    }

    /// <summary>The object's path, such as "[pipkin]/wheels/wheel_front_left".</summary>
    public string path { get; init; } = "";

    public CopyType copyType { get; init; }

    /// <summary>The name of the other model, with which the path begins.</summary>
    public string linkName => path.Split('/')[0].Replace("[", "").Replace("]", "");
}
