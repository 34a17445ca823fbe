namespace VxMatch3;

public sealed partial class ShowPotentialMatchAction
{
    /// <summary>The move to show. If several of the four kinds of move are given, the first one counts.</summary>
    public struct InitParams
    {
        public Match3Game game;

        /// <summary>Whether the hint stays until it is stopped, whatever the player does.</summary>
        public bool stayInfiniteTime;

        public LevelDefinition.TutorialMatch? tutorialMatch;
        public PowerupCombines.PowerupCombine? powerupCombine;
        public PowerupActivations.PowerupActivation? powerupActivation;
        public PotentialMatches.CompoundSlotsSet? potentialMatch;

        /// <summary>The player's move count when the hint was chosen. The next move ends the hint.</summary>
        public int userMoveWhenShow;

        public int movesCountWhenConveyorTookAction;
        public bool dontStopWhenInvalid;
    }
}
