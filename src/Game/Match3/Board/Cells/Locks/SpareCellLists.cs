using Corvella.Engine;

namespace VxMatch3;

/// <summary>Lists of cells to borrow for a moment: every hit locks a few cells, and none should leave garbage for it.</summary>
public static class SpareCellLists
{
    private const int UsualLength = 24;

    /// <summary>What twenty bombs need at once.</summary>
    private const int Stock = 160;

    private static readonly HostSlot<Stack<List<Slot>>> Spare = new(static () => new Stack<List<Slot>>(Stock));

    /// <summary>Makes them ahead of play.</summary>
    public static void StockUp()
    {
        while (Spare.Value!.Count < Stock)
        {
            Spare.Value.Push(new List<Slot>(UsualLength));
        }
    }

    /// <summary>An empty list.</summary>
    public static List<Slot> Take() => Spare.Value!.TryPop(out List<Slot>? list) ? list : new List<Slot>(UsualLength);

    /// <summary>The borrower must not use the list again.</summary>
    public static void GiveBack(List<Slot> list)
    {
        list.Clear();
        Spare.Value!.Push(list);
    }
}
