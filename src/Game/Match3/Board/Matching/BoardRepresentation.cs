namespace VxMatch3;

/// <summary>A snapshot of a board's colours and walls, to search for possible moves.</summary>
public sealed class BoardRepresentation
{
    public readonly List<RepresentationSlot> slots = [];
    public IntVector2 size;

    public void Init(Match3Game match3Game)
    {
        Match3Board board = match3Game.board;
        slots.Clear();
        size = board.size;
        for (int y = 0; y < size.y; y++)
        {
            for (int x = 0; x < size.x; x++)
            {
                IntVector2 position = new(x, y);
                slots.Add(Representation(board, position, board.GetSlot(position)));
            }
        }
    }

    public RepresentationSlot GetSlot(IntVector2 position)
    {
        bool isInBoard = position.x >= 0 && position.y >= 0 && position.x < size.x && position.y < size.y;
        return isInBoard
            ? slots[position.x + (position.y * size.x)]
            : new RepresentationSlot { position = position, isOutsideBoard = true };
    }

    private static RepresentationSlot Representation(Match3Board board, IntVector2 position, Slot? slot)
    {
        if (slot == null)
        {
            return new RepresentationSlot { position = position, isOutOfPlayArea = true };
        }

        RepresentationSlot representation = new()
        {
            position = position,
            canMove = !slot.isSlotSwapSuspended,
            wallUp = Slot.IsPathBlockedBetween(slot, board.GetSlot(position + IntVector2.up)),
            wallDown = Slot.IsPathBlockedBetween(slot, board.GetSlot(position + IntVector2.down)),
            wallLeft = Slot.IsPathBlockedBetween(slot, board.GetSlot(position + IntVector2.left)),
            wallRight = Slot.IsPathBlockedBetween(slot, board.GetSlot(position + IntVector2.right)),
        };
        if (slot.chip is { canFormColorMatches: true } chip)
        {
            representation.itemColor = chip.itemColor;
            representation.canFormColorMatches = !slot.isSlotMatchingSuspended;
        }

        return representation;
    }

    /// <summary>One cell of the snapshot.</summary>
    public record struct RepresentationSlot
    {
        public bool canFormColorMatches;
        public IntVector2 position;

        /// <summary>Has no meaning in a cell without a coloured piece.</summary>
        public ItemColor itemColor;
        public bool isOutsideBoard;
        public bool canMove;

        // Whether a wall or a missing cell blocks a side.
        public bool wallLeft;
        public bool wallRight;
        public bool wallUp;
        public bool wallDown;

        /// <summary>Whether the cell is a hole in the board.</summary>
        public bool isOutOfPlayArea;

        public readonly bool IsBlocked(IntVector2 direction) =>
            (direction.x < 0 && wallLeft)
            || (direction.x > 0 && wallRight)
            || (direction.y < 0 && wallDown)
            || (direction.y > 0 && wallUp);

        public readonly bool IsBlockedTo(in RepresentationSlot other)
        {
            IntVector2 direction = other.position - position;
            return IsBlocked(direction) || other.IsBlocked(-direction);
        }
    }
}
