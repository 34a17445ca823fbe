namespace VxMatch3;

/// <summary>The directions in which pieces fall out of a cell, and the diagonal slides that follow from them.</summary>
public struct Gravity
{
    public bool up;
    public bool down;
    public bool left;
    public bool right;

    private List<IntVector2>? forceDirectionsList;
    private List<IntVector2>? orthoDirectionsList;
    private List<SandflowDirection>? sandflowDirectionsList;

    public readonly bool isUnusual => !down && (up || left || right);

    /// <summary>The first direction in which pieces fall; down for a cell without gravity.</summary>
    public IntVector2 mainDirection => forceDirections.Count > 0 ? forceDirections[0] : IntVector2.down;

    /// <summary>The directions in which pieces fall. Set the flags before the first use.</summary>
    public List<IntVector2> forceDirections => forceDirectionsList ??= CreateForceDirections();

    /// <summary>The directions at right angles to those in which pieces fall.</summary>
    public List<IntVector2> orthoDirections => orthoDirectionsList ??= CreateOrthoDirections();

    public List<SandflowDirection> sandflowDirections => sandflowDirectionsList ??= CreateSandflowDirections();

    /// <summary>Finds the next cells behind gaps in the board, in the directions in which pieces fall.</summary>
    public List<Slot> FindSlotsToWhichCanJumpTo(Slot origin, Match3Game game)
    {
        List<Slot> destinations = [];
        foreach (IntVector2 direction in forceDirections)
        {
            IntVector2 neighbourPosition = origin.position + direction;
            IntVector2 position = neighbourPosition;
            while (game.board.IsInBoard(position) && game.board.GetSlot(position) == null)
            {
                position += direction;
            }

            Slot? slot = game.board.GetSlot(position);
            bool isAcrossGap = position != neighbourPosition;
            if (slot != null && isAcrossGap)
            {
                destinations.Add(slot);
            }
        }

        return destinations;
    }

    private readonly List<IntVector2> CreateForceDirections()
    {
        List<IntVector2> directions = new(1);
        AddIf(up, IntVector2.up);
        AddIf(down, IntVector2.down);
        AddIf(left, IntVector2.left);
        AddIf(right, IntVector2.right);
        return directions;

        void AddIf(bool isSet, IntVector2 direction)
        {
            if (isSet)
            {
                directions.Add(direction);
            }
        }
    }

    private readonly List<IntVector2> CreateOrthoDirections()
    {
        List<IntVector2> directions = new(2);
        if (up || down)
        {
            directions.Add(IntVector2.right);
            directions.Add(IntVector2.left);
        }

        if (left || right)
        {
            directions.Add(IntVector2.up);
            directions.Add(IntVector2.down);
        }

        return directions;
    }

    private List<SandflowDirection> CreateSandflowDirections()
    {
        List<SandflowDirection> directions = new(2);
        foreach (IntVector2 force in forceDirections)
        {
            bool isVertical = force.x == 0;
            IntVector2 firstSide = isVertical ? IntVector2.left : IntVector2.up;
            IntVector2 secondSide = isVertical ? IntVector2.right : IntVector2.down;
            directions.Add(new SandflowDirection(firstSide, force));
            directions.Add(new SandflowDirection(secondSide, force));
        }

        return directions;
    }

    /// <summary>A diagonal slide: one step sideways (direction) and one with gravity (forceDirection).</summary>
    public readonly record struct SandflowDirection(IntVector2 direction, IntVector2 forceDirection)
    {
        public IntVector2 offset { get; } = direction + forceDirection;
    }
}
