using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The few nuts that all pieces of a car take turns with.</summary>
public sealed class CarNutsPool
{
    public ComponentPool nutComponents { get; } = new();

    public CarNut NextNut() => nutComponents.Next<CarNut>(activate: false)!;

    /// <summary>Takes all nuts back and out of sight.</summary>
    public void Clear()
    {
        nutComponents.Clear();
        nutComponents.HideNotUsed();
    }
}
