namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>A hint comes when the player and the board have been idle long enough and nothing else goes on.</summary>
    private bool IsHintDue(Matches matches, float lastMoveTime)
    {
        bool hasCombine = board.powerupCombines.combines.Count > 0;
        if (
            !areMovesKnown
            || !hasAnyMove
            || matches.MatchesCount > 0
            || board.actionManager.ActionCount > 0
            || board.isGameEnded
            || board.isPowerupSelectionActive
            || showMatchAction.isAlive
            || isUserInteractionSuspended
            || isInputActive
        )
        {
            return false;
        }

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
