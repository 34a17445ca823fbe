using Corvella.Engine;

namespace VxMatch3;

/// <summary>Lends out lists of cells, so that the many short-lived locks leave no garbage.</summary>
public static class SpareCellLists
{
    private const int UsualLength = 24;

    /// <summary>Enough for twenty bombs at once.</summary>
    private const int Stock = 160;

    private static readonly HostSlot<Stack<List<Slot>>> Spare = new(static () => new Stack<List<Slot>>(Stock));

    /// <summary>Makes the lists before play starts.</summary>
    public static void StockUp()
    {
        while (Spare.Value!.Count < Stock)
        {
            Spare.Value.Push(new List<Slot>(UsualLength));
        }
    }

    /// <summary>Lends an empty list.</summary>
    public static List<Slot> Take() => Spare.Value!.TryPop(out List<Slot>? list) ? list : new List<Slot>(UsualLength);

    /// <summary>Takes back a list, which the borrower must not use again.</summary>
    public static void GiveBack(List<Slot> list)
    {
        list.Clear();
        Spare.Value!.Push(list);
    }
}
