namespace VxMatch3;

/// <summary>
/// Finds the matches on a board: runs of three or more, 2x2 blocks, and the islands that they form where they touch.
/// </summary>
public sealed class FindMatches
{
    public readonly Connection currentConnection = new();
    public readonly List<Island> connectedIslands = [];
    public Match3Board board = null!;
    public Matches matches = null!;

    /// <summary>The colour of each cell's piece; null where the piece can't match now.</summary>
    private ItemColor?[] colors = [];

    public IntVector2 size => board.size;

    public void Init(Match3Board board)
    {
        this.board = board;
        matches = new Matches();
        matches.Init(board);
        colors = new ItemColor?[board.size.x * board.size.y];
    }

    /// <summary>Searches the board as it is now. The next search reuses the result.</summary>
    public Matches FindAllMatches()
    {
        matches.Clear();
        ReadColors();
        FindRows();
        FindColumns();
        FindSquares();
        foreach (Connection connection in matches.connectionsList)
        {
            Merge(connection);
        }

        return matches;
    }

    public static bool CanParticipateInMatch(Slot? slot) =>
        slot is { chip.canFormColorMatches: true, isSlotMatchingSuspended: false };

    private void ReadColors()
    {
        Slot?[] slots = board.slots;
        for (int i = 0; i < colors.Length; i++)
        {
            colors[i] = CanParticipateInMatch(slots[i]) ? slots[i]!.chip!.itemColor : null;
        }
    }

    private void FindRows()
    {
        Restart(ConnectionType.Horizontal);
        for (int y = 0; y < size.y; y++)
        {
            for (int x = 0; x < size.x; x++)
            {
                AddSlotToLineConnectionIfPossible(x, y, x == size.x - 1);
            }
        }
    }

    private void FindColumns()
    {
        Restart(ConnectionType.Vertical);
        for (int x = 0; x < size.x; x++)
        {
            for (int y = 0; y < size.y; y++)
            {
                AddSlotToLineConnectionIfPossible(x, y, y == size.y - 1);
            }
        }
    }

    private void FindSquares()
    {
        for (int x = 0; x < size.x - 1; x++)
        {
            for (int y = 0; y < size.y - 1; y++)
            {
                if (!IsSquare(x + (y * size.x)))
                {
                    continue;
                }

                Restart(ConnectionType.Square);
                currentConnection.slotsList.Add(SlotAt(x, y));
                currentConnection.slotsList.Add(SlotAt(x + 1, y));
                currentConnection.slotsList.Add(SlotAt(x, y + 1));
                currentConnection.slotsList.Add(SlotAt(x + 1, y + 1));
                matches.AddCopyOfConnection(currentConnection);
            }
        }
    }

    private bool IsSquare(int index)
    {
        ItemColor? color = colors[index];
        return color != null
            && colors[index + 1] == color
            && colors[index + size.x] == color
            && colors[index + size.x + 1] == color;
    }

    private void Restart(ConnectionType type)
    {
        currentConnection.Clear();
        currentConnection.type = type;
    }

    private void AddSlotToLineConnectionIfPossible(int x, int y, bool isLast)
    {
        Slot? slot = colors[x + (y * size.x)] is null ? null : SlotAt(x, y);
        if (!currentConnection.IsChipAcceptable(slot?.chip))
        {
            CloseRun();
        }

        if (slot != null)
        {
            currentConnection.slotsList.Add(slot);
        }

        if (isLast)
        {
            CloseRun();
        }
    }

    private void CloseRun()
    {
        if (currentConnection.isUsable)
        {
            matches.AddCopyOfConnection(currentConnection);
        }

        currentConnection.Clear();
    }

    /// <summary>
    /// Adds a connection to the island that it touches. If it touches several, merges them into the first.
    /// </summary>
    private void Merge(Connection connection)
    {
        FindConnectedIslands(connection);
        if (connectedIslands.Count == 0)
        {
            Island fresh = matches.NextIslandFromPool();
            fresh.connectionsList.Add(connection);
            matches.AddIsland(fresh);
            matches.UpdateIslandOnMap(fresh);
            return;
        }

        Island first = connectedIslands[0];
        for (int i = 1; i < connectedIslands.Count; i++)
        {
            Island absorbed = connectedIslands[i];
            first.AddConnection(absorbed.connectionsList);
            matches.RemoveIsland(absorbed);
            matches.RemoveIslandOnMap(absorbed);
        }

        first.AddConnection(connection);
        matches.UpdateIslandOnMap(first);
    }

    private void FindConnectedIslands(Connection connection)
    {
        connectedIslands.Clear();
        foreach (Slot slot in connection.slotsList)
        {
            if (matches.GetIsland(slot.position) is { } island && !connectedIslands.Contains(island))
            {
                connectedIslands.Add(island);
            }
        }
    }

    private Slot SlotAt(int x, int y) => board.slots[x + (y * size.x)]!;
}
