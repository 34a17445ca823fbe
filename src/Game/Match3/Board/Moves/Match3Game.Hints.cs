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

    private void ShowHint() => ShowHint(SelectSuggestedMove());

    /// <summary>A disco ball wants to be dragged: it nudges towards the best piece beside it.</summary>
    private void ShowDragOf(Slot discoBall)
    {
        goals.FillSlotData(this);

        // While it was pressed the ball could not be swapped.
        board.powerupCombines.Fill(this);
        PotentialMatch best = default;
        foreach (PowerupCombines.PowerupCombine combine in board.powerupCombines.combines)
        {
            PotentialMatch drag = new(combine, combine.GetActionScore(this, goals));
            if (combine.powerupSlot == discoBall && (!best.isActive || IsBetter(best, drag)))
            {
                best = drag;
            }
        }

        ShowHint(best);
    }

    private void ShowHint(PotentialMatch hint)
    {
        if (!hint.isActive)
        {
            return;
        }

        bool isShowingAnother = showMatchAction.isAlive;
        showMatchAction.Stop();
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
        if (!isShowingAnother)
        {
            board.nonChangeStateActionMenager.AddAction(showMatchAction);
        }
    }
}
