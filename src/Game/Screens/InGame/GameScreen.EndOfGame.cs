using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Screens;

namespace VxMatch3;

/// <content>How boards end: won, out of moves, left by the player.</content>
public sealed partial class GameScreen
{
    public void Match3GameCallback_OnGameWon(GameCompleteParams completeParams)
    {
        if (stageState.GameProgressForGame(completeParams.game) is { } progress)
        {
            End(progress, completeParams);
        }
        else
        {
            Host.Current.Log.Error($"GAME PROGRESS NULL isNull True listCount {stageState.gameProgressList.Count}");
        }
    }

    public void Match3GameCallback_OnGameOutOfMoves(GameCompleteParams completeParams)
    {
        if (NavigationManager.instance?.GetObject<OutOfMovesDialog>() is not { } dialog)
        {
            EndAsLost(stageState.GameProgressForGame(completeParams.game));
            return;
        }

        CloseScreensAbove();
        dialog.Show(
            BuyMovesPricesConfig.instance!.GetOffer(stageState),
            completeParams.game!,
            stageState.goals,
            OutOfMovesCallback_OnPlayOnOfferYes,
            OutOfMovesCallback_OnPlayOnOfferNo
        );
    }

    public void OnBoardStuck(GameCompleteParams completeParams) =>
        EndAsLost(stageState.GameProgressForGame(completeParams.game), isStuck: true);

    public void OutOfMovesCallback_OnPlayOnOfferYes(OutOfMovesDialog dialog)
    {
        if (!VxPlayerSettings.instance.walletManager.TryBuy(dialog.offer.price, Continue))
        {
            // The offer stays open under the shop.
            CurrencyPurchaseDialog.OfferCoins();
            return;
        }

        goalsPanel.UpdateMovesCount();
        dialog.Hide();
        new Analytics.MovesBoughtEvent { stageState = stageState, offer = dialog.offer }.Send();

        void Continue() => dialog.game.ContinueGameAfterOffer(dialog.offer);
    }

    public void OutOfMovesCallback_OnPlayOnOfferNo(OutOfMovesDialog dialog)
    {
        dialog.Hide();
        EndAsLost(stageState.currentGameProgress);
    }

    /// <summary>Leaves the level, after a question if this costs a life. Does nothing if the win is certain.</summary>
    public void ButtonCallback_OnExitButtonPressed()
    {
        if (stageState.currentGameProgress is not { isDone: false, game.isWinCertain: false } board)
        {
            return;
        }

        if (!board.game.hasPlayedAnyMoves)
        {
            board.game.QuitGame();
            EndAsLost(board);
            return;
        }

        if (NavigationManager.instance?.GetObject<ExitGameConfirmDialog>() is not { } dialog)
        {
            return;
        }

        board.game.SuspendGame();
        dialog.Show(
            new ExitGameConfirmDialog.ExitGameConfirmArguments(
                ExitGameConfirmDialogCallback_OnExit,
                stageState.goals,
                board.game
            )
        );
    }

    public void ExitGameConfirmDialogCallback_OnExit(bool shouldExit)
    {
        if (shouldExit)
        {
            stageState.currentGameProgress?.game.QuitGame();
            EndAsLost(stageState.currentGameProgress);
        }
        else
        {
            stageState.currentGameProgress?.game.ResumeGame();
        }
    }

    private void EndAsLost(GameProgress? board, bool isStuck = false)
    {
        if (board != null)
        {
            End(
                board,
                new GameCompleteParams
                {
                    isWin = false,
                    stageState = stageState,
                    game = board.game,
                    isStuck = isStuck,
                }
            );
        }
    }

    /// <summary>Closes the shop or dialog that the player opened during the last move.</summary>
    private void CloseScreensAbove()
    {
        BuyPowerupDialog.instance?.Hide();
        NavigationManager.instance?.PopAbove(this);
    }

    private void End(GameProgress board, GameCompleteParams completeParams)
    {
        CloseScreensAbove();
        board.completeParams = completeParams;
        board.isDone = true;
    }
}
