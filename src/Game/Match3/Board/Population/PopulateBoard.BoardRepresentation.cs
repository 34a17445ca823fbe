namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>A model of a board, in which the colours are chosen before any piece gets them.</summary>
    public sealed class BoardRepresentation
    {
        public readonly List<RepresentationSlot> slots = [];
        public IntVector2 size;

        /// <summary>Models a level before play.</summary>
        public void Init(LevelDefinition level)
        {
            slots.Clear();
            size = new IntVector2(level.size.width, level.size.height);
            foreach (LevelDefinition.SlotDefinition definition in level.slots)
            {
                slots.Add(Representation(level, definition));
            }
        }

        /// <summary>Models a board in play, to recolour its plain pieces.</summary>
        /// <param name="generateFlowerChips">Whether to recolour pieces with a flower too.</param>
        public void Init(Match3Game game, bool generateFlowerChips)
        {
            slots.Clear();
            size = game.board.size;
            for (int y = 0; y < size.y; y++)
            {
                for (int x = 0; x < size.x; x++)
                {
                    slots.Add(Representation(game, new IntVector2(x, y), generateFlowerChips));
                }
            }
        }

        public RepresentationSlot? GetSlot(IntVector2 position) =>
            position.x >= 0 && position.y >= 0 && position.x < size.x && position.y < size.y
                ? slots[position.x + (position.y * size.x)]
                : null;

        public static bool IsAvailableForSwap(RepresentationSlot? fromSlot, RepresentationSlot? slot) =>
            fromSlot != null && slot is { isOutOfPlayArea: false, canMove: true } && !fromSlot.IsBlockedTo(slot);

        public static bool IsInCanHaveAnyColor(RepresentationSlot? slot) =>
            slot is { isPositionInEmptyNeighbourhoodAtStart: true };

        private static RepresentationSlot Representation(
            LevelDefinition level,
            LevelDefinition.SlotDefinition definition
        )
        {
            if (definition.slotType == SlotType.Empty)
            {
                return new RepresentationSlot { position = definition.position, isOutOfPlayArea = true };
            }

            return new RepresentationSlot
            {
                position = definition.position,
                needsToBeGenerated = definition.needsToBeGenerated,
                itemColor = definition.itemColor,
                isFormingColorMatchesSuspended = definition.isFormingMatchesSuspended(level),
                canMove = !definition.isMoveSuspended(level),
                wallLeft = definition.wallSettings.left,
                wallRight = definition.wallSettings.right,
                wallUp = definition.wallSettings.up,
                wallDown = definition.wallSettings.down,
            };
        }

        private static RepresentationSlot Representation(Match3Game game, IntVector2 position, bool generateFlowerChips)
        {
            if (game.GetSlot(position) is not { } slot)
            {
                return new RepresentationSlot { position = position, isOutOfPlayArea = true };
            }

            // Covers count only in a cell without a piece.
            bool canMatch = slot.chip?.canFormColorMatches ?? !slot.isSlotMatchingSuspended;
            RepresentationSlot representation = new()
            {
                position = position,
                canMove = !slot.isSlotSwapSuspended,
                wallLeft = Slot.IsPathBlockedBetween(slot, game.GetSlot(position + IntVector2.left)),
                wallRight = Slot.IsPathBlockedBetween(slot, game.GetSlot(position + IntVector2.right)),
                wallUp = Slot.IsPathBlockedBetween(slot, game.GetSlot(position + IntVector2.up)),
                wallDown = Slot.IsPathBlockedBetween(slot, game.GetSlot(position + IntVector2.down)),
                isFormingColorMatchesSuspended = !canMatch,
                itemColor = ItemColor.Unknown,
            };
            if (slot.chip is { } chip)
            {
                representation.needsToBeGenerated =
                    chip.chipType == ChipType.Chip && (generateFlowerChips || !chip.hasGrowingElement);
                representation.itemColor = chip.itemColor;
            }

            return representation;
        }

        /// <summary>One cell of the model.</summary>
        public sealed class RepresentationSlot
        {
            /// <summary>Whether the cell needs a new colour.</summary>
            public bool needsToBeGenerated;

            /// <summary>Whether the cell has its new colour.</summary>
            public bool isGenerated;

            /// <summary>The colour to restore when a trial fails.</summary>
            public ItemColor cachedColor;
            public bool wallLeft;
            public bool wallRight;
            public bool wallUp;
            public bool wallDown;
            public bool isFormingColorMatchesSuspended;
            public IntVector2 position;
            public ItemColor itemColor;
            public bool canMove;
            public bool isOutOfPlayArea;

            /// <summary>Whether the cell may take any colour, because no neighbour had one at the start.</summary>
            public bool isPositionInEmptyNeighbourhoodAtStart;

            /// <summary>Whether the cell can match now. It can't while it waits for its colour.</summary>
            public bool canFormColorMatches =>
                !isFormingColorMatchesSuspended && (!needsToBeGenerated || isGenerated) && !isOutOfPlayArea;

            public bool IsBlocked(IntVector2 direction) =>
                (direction.x < 0 && wallLeft)
                || (direction.x > 0 && wallRight)
                || (direction.y < 0 && wallDown)
                || (direction.y > 0 && wallUp);

            public bool IsBlockedTo(RepresentationSlot other)
            {
                IntVector2 direction = other.position - position;
                return IsBlocked(direction) || other.IsBlocked(-direction);
            }

            public void SetColor(ItemColor color)
            {
                itemColor = color;
                isGenerated = true;
            }
        }
    }
}
