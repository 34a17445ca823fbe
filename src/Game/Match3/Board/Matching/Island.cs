namespace VxMatch3;

/// <summary>Connections that share cells: one match, whose shape decides which powerup it creates.</summary>
public sealed class Island
{
    public readonly List<Connection> connectionsList = [];
    public readonly List<Slot> slotsList = [];

    /// <summary>Whether the player's swap made this match.</summary>
    public bool isFromSwap;

    /// <summary>Every cell once, in the order of the connections. The next call reuses the list.</summary>
    public List<Slot> allSlots
    {
        get
        {
            slotsList.Clear();
            foreach (Connection connection in connectionsList)
            {
                foreach (Slot slot in connection.slotsList)
                {
                    if (!slotsList.Contains(slot))
                    {
                        slotsList.Add(slot);
                    }
                }
            }

            return slotsList;
        }
    }

    public Connection? squareConnection
    {
        get
        {
            foreach (Connection connection in connectionsList)
            {
                if (connection.type == ConnectionType.Square)
                {
                    return connection;
                }
            }

            return null;
        }
    }

    public bool isDiscoBall => LongestLine >= 5;

    public bool isBomb => Longest(ConnectionType.Vertical) >= 3 && Longest(ConnectionType.Horizontal) >= 3;

    public bool isRocket => LongestLine >= 4;

    /// <summary>Whether the rocket flies sideways, at right angles to the vertical line that makes it.</summary>
    public bool isHorizontalRocket => Longest(ConnectionType.Vertical) >= 4;

    public bool isSeakingMissle => squareConnection != null;

    public bool isCreatingPowerup => isDiscoBall || isBomb || isRocket || isSeakingMissle;

    public ChipType powerupToCreate
    {
        get
        {
            if (isDiscoBall)
            {
                return ChipType.DiscoBall;
            }

            if (isBomb)
            {
                return ChipType.Bomb;
            }

            if (isRocket)
            {
                return isHorizontalRocket ? ChipType.HorizontalRocket : ChipType.VerticalRocket;
            }

            return isSeakingMissle ? ChipType.SeekingMissle : ChipType.Unknown;
        }
    }

    private int LongestLine => Math.Max(Longest(ConnectionType.Vertical), Longest(ConnectionType.Horizontal));

    public bool ContainsPosition(IntVector2 position)
    {
        foreach (Connection connection in connectionsList)
        {
            if (connection.ContainsPosition(position))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Adds a connection, unless it is a square that overlaps the first square of the island.</summary>
    public void AddConnection(Connection c)
    {
        if (c.type != ConnectionType.Square || squareConnection is not { } square || !square.IsIntersecting(c))
        {
            connectionsList.Add(c);
        }
    }

    public void AddConnection(List<Connection> list)
    {
        foreach (Connection connection in list)
        {
            AddConnection(connection);
        }
    }

    /// <summary>A copy that stays valid after the next search.</summary>
    public Island Copy()
    {
        Island copy = new() { isFromSwap = isFromSwap };
        foreach (Connection connection in connectionsList)
        {
            Connection copied = new();
            copied.CopyFrom(connection);
            copy.connectionsList.Add(copied);
        }

        return copy;
    }

    public void Clear()
    {
        connectionsList.Clear();
        isFromSwap = false;
    }

    private int Longest(ConnectionType type)
    {
        int longest = 0;
        foreach (Connection connection in connectionsList)
        {
            if (connection.type == type)
            {
                longest = Math.Max(longest, connection.slotsList.Count);
            }
        }

        return longest;
    }
}
