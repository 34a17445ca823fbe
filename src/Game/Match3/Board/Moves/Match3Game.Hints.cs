namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>Whether the player and the board have been idle long enough for a hint.</summary>
    private bool IsHintDue(Matches matches, float lastMoveTime)
    {
        bool isBoardBusy = matches.MatchesCount > 0 || board.actionManager.ActionCount > 0 || board.isGameEnded;
        bool isPlayerBusy = board.isPowerupSelectionActive || isUserInteractionSuspended || isInputActive;
        bool isMoveKnown = areMovesKnown && hasAnyMove;
        if (isBoardBusy || isPlayerBusy || !isMoveKnown || showMatchAction.isAlive)
        {
            return false;
        }

        bool hasCombine = board.powerupCombines.combines.Count > 0;
        ShowPotentialMatchAction.Settings.ShowPotentialMatchTimes times =
            settings.showPotentialMatchesSettings.GetPotentialTimesAction(showPotentialMatchSetting, hasCombine, this);
        return board.currentTime - lastMoveTime > times.boardIdleTimeBeforeShowMatch
            && board.currentTime - board.lastTimeWhenUserMadeMove > times.idleTimeBeforeShowMatch;
    }

    private void ShowHint()
    {
        PotentialMatch hint = SelectSuggestedMove();
        if (!hint.isActive)
        {
            return;
        }

        showMatchAction.Init(
            new ShowPotentialMatchAction.InitParams
            {
                game = this,
                powerupCombine = hint.powerupCombine,
                powerupActivation = hint.powerupActivation,
                potentialMatch = hint.potentialMatch,
                userMoveWhenShow = board.userMovesCount,
                movesCountWhenConveyorTookAction = board.moveCountWhenConveyorTookAction,
            }
        );
        board.nonChangeStateActionMenager.AddAction(showMatchAction);
    }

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
