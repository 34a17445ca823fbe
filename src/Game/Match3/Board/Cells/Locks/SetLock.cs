namespace VxMatch3;

/// <summary>Lets a cell be swapped only with the cells of a given set (a scripted tutorial move).</summary>
public sealed class SetLock
{
    public readonly List<Slot> slots = [];
    public bool isSwapingSuspended;

    public bool GetIsSwappingSuspended(Slot? slot) => isSwapingSuspended && !(slot != null && slots.Contains(slot));
}
