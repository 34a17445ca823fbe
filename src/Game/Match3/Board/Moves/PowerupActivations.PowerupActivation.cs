namespace VxMatch3;

public sealed partial class PowerupActivations
{
    /// <summary>One way to fire one powerup.</summary>
    public sealed class PowerupActivation
    {
        public Slot powerupSlot = null!;
        public ChipType powerupType;

        /// <summary>The neighbour that the powerup is swapped with; null for a tap.</summary>
        public Slot? exchangeSlot;

        public bool isTap => exchangeSlot == null;

        public bool isSwipe => !isTap;

        public void InitWithTap(Slot slot) => InitWithTap(slot, slot.chip!.chipType);

        public void InitWithSwap(Slot powerupSlot, Slot exchangeSlot) =>
            InitWithSwap(powerupSlot, exchangeSlot, powerupSlot.chip!.chipType);

        /// <param name="chipType">A powerup that need not be on the board yet.</param>
        public void InitWithTap(Slot slot, ChipType chipType)
        {
            powerupSlot = slot;
            powerupType = chipType;
            exchangeSlot = null;
        }

        public void InitWithSwap(Slot powerupSlot, Slot exchangeSlot, ChipType chipType)
        {
            this.powerupSlot = powerupSlot;
            powerupType = chipType;
            this.exchangeSlot = exchangeSlot;
        }

        /// <summary>Scores the use. Call <see cref="Match3Goals.FillSlotData"/> first.</summary>
        public ActionScore GetActionScore(Match3Game game, Match3Goals goals)
        {
            List<Slot> area = game.GetAreaOfEffect(powerupType, (exchangeSlot ?? powerupSlot).position);
            bool isHavingCarpet = Match3Goals.CanCarpetSpreadFromAny(area);

            // A seeking missile always finds a target.
            ActionScore score = new(powerupType == ChipType.SeekingMissle ? 1 : 0, 0, 0);
            foreach (Slot slot in area)
            {
                score +=
                    slot == exchangeSlot
                        ? goals.ActionScoreForDestroyingSwitchingSlots(
                            slot,
                            powerupSlot,
                            game,
                            isHavingCarpet,
                            includeNeighbours: false
                        )
                        : goals.ActionScoreForDestroyingSlot(slot, game, isHavingCarpet, includeNeighbours: false);
            }

            return score;
        }
    }
}
