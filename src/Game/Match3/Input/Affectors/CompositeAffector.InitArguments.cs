namespace VxMatch3;

public partial class CompositeAffector
{
    /// <summary>The gesture to preview.</summary>
    public sealed class InitArguments
    {
        public required Match3Game game { get; init; }

        public List<SwipedSlot> swipedSlots { get; } = [];

        public SwipedSlot AddSwipedSlot(Slot slot)
        {
            SwipedSlot swiped = new(slot);
            swipedSlots.Add(swiped);
            return swiped;
        }
    }

    /// <summary>A cell that was tapped, or one of the two that were swiped.</summary>
    public sealed class SwipedSlot(Slot slot)
    {
        public Slot slot { get; } = slot;

        /// <summary>The position that the piece in the cell came from.</summary>
        public IntVector2 cameFromPosition { get; set; }

        /// <summary>The other piece of the swap, if it isn't in a match: this cell's preview moves it.</summary>
        public Chip? otherChipToMove { get; private set; }
        public bool isCreatingPowerup { get; private set; }

        /// <summary>The other cell, if a powerup is mixed or a disco ball meets a piece.</summary>
        public Slot? mixSlot { get; set; }
        public PlayerInput.MixClass? mixClass { get; private set; }

        /// <summary>Whether a disco ball is swapped with a coloured piece.</summary>
        public bool isDiscoCombine { get; set; }

        /// <summary>The match that the cell is part of.</summary>
        public List<Slot> matchingSlots { get; } = [];

        public bool isMix => mixSlot is not null;

        public bool isPowerup => slot.chip is { isPowerup: true };

        public ChipType chipType => slot.chip?.chipType ?? ChipType.Unknown;

        public bool isMatching => matchingSlots.Count > 1;

        public void SetMix(Slot mixSlot)
        {
            this.mixSlot = mixSlot;
            mixClass = new PlayerInput.MixClass();
            mixClass.TryAdd(slot.chip);
            mixClass.TryAdd(mixSlot.chip);
        }

        public void SetMatch(Island? island)
        {
            matchingSlots.Clear();
            if (island is not null)
            {
                matchingSlots.AddRange(island.allSlots);
                isCreatingPowerup = island.isCreatingPowerup;
            }
        }

        public void SetOtherChipMatch(Slot? otherSlot, Island? otherIsland)
        {
            if (otherIsland is null)
            {
                otherChipToMove = otherSlot?.chip;
            }
        }
    }
}
