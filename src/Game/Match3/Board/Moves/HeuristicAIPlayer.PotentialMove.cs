namespace VxMatch3;

public sealed partial class HeuristicAIPlayer
{
    /// <summary>One thing the automatic player could do, with its score.</summary>
    public readonly record struct PotentialMove
    {
        public readonly ActionScore moveScore;
        public readonly PotentialMatches.CompoundSlotsSet? swapMatch;
        public readonly PowerupActivations.PowerupActivation? powerupActivation;
        public readonly PowerupCombines.PowerupCombine? powerupCombine;

        /// <summary>What the powerup that a swap creates could do.</summary>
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

        /// <summary>The cell that is touched and the one it is dragged to; the same for a tap.</summary>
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
            gesture is var (from, to) && from == to ? $"{from} -> TAP" : $"{gesture.from} -> {gesture.to}";
    }
}
