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
}
