using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The nuts of a car. All pieces use the same few.</summary>
public sealed class CarNutsPool
{
    public ComponentPool nutComponents { get; } = new();

    public CarNut NextNut() => nutComponents.Next<CarNut>(activate: false)!;

    /// <summary>Takes all nuts back and hides them.</summary>
    public void Clear()
    {
        nutComponents.Clear();
        nutComponents.HideNotUsed();
    }
}
