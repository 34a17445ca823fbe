namespace VxMatch3;

/// <summary>Finds the lines and 2x2 squares that match. Those that share cells form one <see cref="Island"/>.</summary>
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

    /// <summary>The result is valid until the next search.</summary>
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
                AddSlotToLineConnectionIfPossible(x, y, isEndOfLine: x == size.x - 1);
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
                AddSlotToLineConnectionIfPossible(x, y, isEndOfLine: y == size.y - 1);
            }
        }
    }

    private void FindSquares()
    {
        for (int x = 0; x < size.x - 1; x++)
        {
            for (int y = 0; y < size.y - 1; y++)
            {
                if (!IsSquare(x, y))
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

    /// <summary>Whether the cell is the lower left corner of a square.</summary>
    private bool IsSquare(int x, int y)
    {
        int index = x + (y * size.x);
        int indexAbove = index + size.x;
        ItemColor? color = colors[index];
        return color != null
            && colors[index + 1] == color
            && colors[indexAbove] == color
            && colors[indexAbove + 1] == color;
    }

    private void Restart(ConnectionType type)
    {
        currentConnection.Clear();
        currentConnection.type = type;
    }

    private void AddSlotToLineConnectionIfPossible(int x, int y, bool isEndOfLine)
    {
        bool canMatch = colors[x + (y * size.x)] != null;
        Slot? slot = canMatch ? SlotAt(x, y) : null;
        if (!currentConnection.IsChipAcceptable(slot?.chip))
        {
            EndLine();
        }

        if (slot != null)
        {
            currentConnection.slotsList.Add(slot);
        }

        if (isEndOfLine)
        {
            EndLine();
        }
    }

    private void EndLine()
    {
        if (currentConnection.isUsable)
        {
            matches.AddCopyOfConnection(currentConnection);
        }

        currentConnection.Clear();
    }

    /// <summary>
    /// Adds a connection to the island with which it shares cells. If there are several, merges them.
    /// </summary>
    private void Merge(Connection connection)
    {
        FindConnectedIslands(connection);
        if (connectedIslands.Count == 0)
        {
            Island newIsland = matches.NextIslandFromPool();
            newIsland.connectionsList.Add(connection);
            matches.AddIsland(newIsland);
            matches.UpdateIslandOnMap(newIsland);
            return;
        }

        Island first = connectedIslands[0];
        for (int i = 1; i < connectedIslands.Count; i++)
        {
            Island other = connectedIslands[i];
            first.AddConnection(other.connectionsList);
            matches.RemoveIsland(other);
            matches.RemoveIslandOnMap(other);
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
