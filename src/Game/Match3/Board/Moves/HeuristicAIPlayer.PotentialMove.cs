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

        public string Description =>
            this switch
            {
                { swapMatch: { } match } => $"{match.swipeSlot.position} -> {match.positionOfSlotMissingForMatch}",
                { powerupActivation: { exchangeSlot: { } exchange } swap } =>
                    $"{exchange.position} -> {swap.powerupSlot.position}",
                { powerupActivation: { } tap } => $"{tap.powerupSlot.position} -> TAP",
                _ => $"{powerupCombine!.exchangeSlot.position} -> {powerupCombine.powerupSlot.position}",
            };
    }
}
