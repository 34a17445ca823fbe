namespace VxMatch3;

/// <summary>Allows swaps only with given cells, for a scripted move of the tutorial.</summary>
public sealed class SetLock
{
    public readonly List<Slot> slots = [];
    public bool isSwapingSuspended;

    public bool GetIsSwappingSuspended(Slot? slot)
    {
        bool isInSet = slot != null && slots.Contains(slot);
        return isSwapingSuspended && !isInSet;
    }
}
