namespace VxMatch3;

public sealed partial class ShowPotentialMatchAction
{
    /// <summary>The move to show: the first one given of the four kinds.</summary>
    public struct InitParams
    {
        public Match3Game game;

        /// <summary>Flashes on until it is stopped, whatever the player does.</summary>
        public bool stayInfiniteTime;

        public LevelDefinition.TutorialMatch? tutorialMatch;
        public PowerupCombines.PowerupCombine? powerupCombine;
        public PowerupActivations.PowerupActivation? powerupActivation;
        public PotentialMatches.CompoundSlotsSet? potentialMatch;

        /// <summary>The moves made when the hint was chosen: the next one makes it stale.</summary>
        public int userMoveWhenShow;

        public int movesCountWhenConveyorTookAction;
        public bool dontStopWhenInvalid;
    }
}
