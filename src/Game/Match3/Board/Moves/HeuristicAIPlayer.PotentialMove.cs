namespace VxMatch3;

public sealed partial class HeuristicAIPlayer
{
    /// <summary>A possible move of the automatic player, with its score.</summary>
    public readonly record struct PotentialMove
    {
        public readonly ActionScore moveScore;
        public readonly PotentialMatches.CompoundSlotsSet? swapMatch;
        public readonly PowerupActivations.PowerupActivation? powerupActivation;
        public readonly PowerupCombines.PowerupCombine? powerupCombine;

        /// <summary>The score of the powerup that the swap creates.</summary>
        public readonly ActionScore powerupScore;

        public PotentialMove(
            PotentialMatches.CompoundSlotsSet swapMatch,
            ActionScore moveScore,
            ActionScore powerupScore
        )
        {
            this.swapMatch = swapMatch;
            this.moveScore = moveScore;
            this.powerupScore = powerupScore;
        }

        public PotentialMove(PowerupActivations.PowerupActivation powerupActivation, ActionScore moveScore)
        {
            this.powerupActivation = powerupActivation;
            this.moveScore = moveScore;
        }

        public PotentialMove(PowerupCombines.PowerupCombine powerupCombine, ActionScore moveScore)
        {
            this.powerupCombine = powerupCombine;
            this.moveScore = moveScore;
        }

        /// <summary>
        /// The cell that is touched, and the cell that it is dragged to; for a tap, the same cell twice.
        /// </summary>
        public (IntVector2 from, IntVector2 to) gesture =>
            this switch
            {
                { swapMatch: { } match } => (match.swipeSlot.position, match.positionOfSlotMissingForMatch),
                { powerupActivation: { } use } => (
                    use.powerupSlot.position,
                    (use.exchangeSlot ?? use.powerupSlot).position
                ),
                _ => (powerupCombine!.powerupSlot.position, powerupCombine.exchangeSlot.position),
            };

        public string Description =>
            gesture.from == gesture.to ? $"{gesture.from} -> TAP" : $"{gesture.from} -> {gesture.to}";
    }
}
