using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The visible nuts. All pieces of a car share them.</summary>
public sealed class CarNutsPool
{
    public ComponentPool nutComponents { get; } = new();

    public CarNut NextNut() => nutComponents.Next<CarNut>(activate: false)!;

    public void Clear()
    {
        nutComponents.Clear();
        nutComponents.HideNotUsed();
    }
}
