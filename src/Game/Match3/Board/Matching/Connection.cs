namespace VxMatch3;

/// <summary>One run or one 2x2 block of pieces of one colour.</summary>
public sealed class Connection
{
    public readonly List<Slot> slotsList = [];
    public ConnectionType type;

    public bool isUsable => slotsList.Count > (type == ConnectionType.Square ? 3 : 2);

    public bool IsIntersecting(Connection c)
    {
        foreach (Slot slot in slotsList)
        {
            if (c.slotsList.Contains(slot))
            {
                return true;
            }
        }

        return false;
    }

    public void Clear() => slotsList.Clear();

    public void CopyFrom(Connection c)
    {
        slotsList.Clear();
        slotsList.AddRange(c.slotsList);
        type = c.type;
    }
}
