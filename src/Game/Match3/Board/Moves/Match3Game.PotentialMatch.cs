namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>A possible move with its score: a swap, a powerup to fire, or two powerups to combine.</summary>
    public readonly record struct PotentialMatch
    {
        public readonly ActionScore actionScore;
        public readonly PowerupCombines.PowerupCombine? powerupCombine;
        public readonly PowerupActivations.PowerupActivation? powerupActivation;
        public readonly PotentialMatches.CompoundSlotsSet? potentialMatch;

        /// <summary>The score of the powerup that the swap creates.</summary>
        public readonly ActionScore powerupCreatedScore;

        public PotentialMatch(PowerupCombines.PowerupCombine powerupCombine, ActionScore actionScore)
        {
            this.powerupCombine = powerupCombine;
            this.actionScore = actionScore;
        }

        public PotentialMatch(PowerupActivations.PowerupActivation powerupActivation, ActionScore actionScore)
        {
            this.powerupActivation = powerupActivation;
            this.actionScore = actionScore;
        }

        public PotentialMatch(
            PotentialMatches.CompoundSlotsSet potentialMatch,
            ActionScore actionScore,
            ActionScore powerupCreatedScore
        )
        {
            this.potentialMatch = potentialMatch;
            this.actionScore = actionScore;
            this.powerupCreatedScore = powerupCreatedScore;
        }

        public bool isActive => powerupCombine != null || powerupActivation != null || potentialMatch != null;

        public int ScoreWithPowerupScore(int currentScoreFactor, int goalsFactor) =>
            powerupCreatedScore.GoalsAndObstaclesScore(goalsFactor)
            + (currentScoreFactor * actionScore.GoalsAndObstaclesScore(goalsFactor));
    }
}
