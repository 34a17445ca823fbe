using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>
/// A modeller's note on an object: which object of another model it is a copy of. The game doesn't use it: `car.json`
/// names each part.
/// </summary>
public sealed class PartTemplate : Component
{
    /// <summary>What was copied.</summary>
    public enum CopyType
    {
        CopyAllChildren = 0,
        CopyRoot = 1,
    }

    /// <summary>Like "[pipkin]/wheels/wheel_front_left".</summary>
    public string path { get; init; } = "";

    public CopyType copyType { get; init; }

    /// <summary>The model that the path begins with.</summary>
    public string linkName => path.Split('/')[0].Replace("[", "").Replace("]", "");
}
