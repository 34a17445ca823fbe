using Corvella.Economy;
using Corvella.Engine;
using Corvella.Persistence;

namespace VxMatch3;

public sealed partial class Match3Game
{
    private const int AutomaticPlayerExtraMoves = 10;

    /// <summary>Reshuffles in a row that may fail to bring a move before a powerup is placed instead.</summary>
    private const int MostVainReshuffles = 3;

    private int vainReshuffles;

    /// <summary>Moves left in the stage; its boards share them.</summary>
    public int movesRemaining =>
        gameScreen?.stageState.MovesRemaining
        ?? goals.TotalMovesCount + board.totalAdditionalMoves - board.userMovesCount;

    public bool isOutOfMoves => movesRemaining <= 0;

    /// <summary>Nothing is left to collect; the win only waits until the board is quiet.</summary>
    public bool isWinCertain => board.isEndConditionReached && goals.isAllGoalsComplete;

    /// <summary>On any board of the stage: leaving before that costs no life.</summary>
    public bool hasPlayedAnyMoves => (gameScreen?.stageState.userMovesCount ?? board.userMovesCount) > 0;

    public long timePlayed => startTimestampTicks == 0 ? 0 : Host.Current.Clock.UtcNow.Ticks - startTimestampTicks;

    public long totalTimePlayed => startTimestampTicks == 0 ? 0 : endTimestampTicks - startTimestampTicks;

    public int timesBoughtMoves => moveOffersBought.Count;

    public long totalCoinsSpent
    {
        get
        {
            long sum = 0;
            foreach (BuyMovesPricesConfig.OfferConfig offer in moveOffersBought)
            {
                if (offer.price.currency == CurrencyType.coins)
                {
                    sum += offer.price.cost;
                }
            }

            return sum;
        }
    }

    /// <summary>Decides once a step whether the board is won or lost; the end waits until the board is quiet.</summary>
    public void CheckEndGameConditions()
    {
        if (IsWonByDeveloper())
        {
            EndGame(isWin: true);
            return;
        }

        bool isComplete = goals.isAllGoalsComplete;
        if (!isComplete && !isOutOfMoves)
        {
            if (board.isEndConditionReached)
            {
                board.isEndConditionReached = false;
                board.isInteractionSuspended = false;
            }

            return;
        }

        board.isInteractionSuspended = true;
        board.isEndConditionReached = true;
        if (!board.isGameEnded && isBoardFullySettled)
        {
            EndGame(isComplete);
        }
    }

    public void EndGame(bool isWin)
    {
        if (!isWin && initParams is { isAIPlayer: true })
        {
            board.isGameEnded = false;
            board.isInteractionSuspended = false;
            board.additionalMoves += AutomaticPlayerExtraMoves;
            return;
        }

        StopPlay();
        GameCompleteParams completeParams = CreateCompleteParams(isWin);
        if (isWin)
        {
            Host.Current.Log.Info($"MOVES {board.userMovesCount}");
            gameScreen?.Match3GameCallback_OnGameWon(completeParams);
        }
        else
        {
            gameScreen?.Match3GameCallback_OnGameOutOfMoves(completeParams);
        }
    }

    /// <summary>The player has bought more moves: play goes on.</summary>
    public void ContinueGameAfterOffer(BuyMovesPricesConfig.OfferConfig offer)
    {
        board.isGameEnded = false;
        board.isInteractionSuspended = false;
        board.additionalMoves += offer.movesCount;
        board.lastTimeWhenUserMadeMove = board.currentTime;
        moveOffersBought.Add(offer);

        float delay = 0f;
        foreach (BuyMovesPricesConfig.OfferConfig.PowerupDefinition powerup in offer.powerups)
        {
            for (int i = 0; i < powerup.count; i++)
            {
                PlacePowerup(powerup.powerupType, delay);
                delay += settings.boosterPlaceDelay;
            }
        }

        gameScreen?.ReinitPowerups();
    }

    /// <summary>The player leaves the level.</summary>
    public void QuitGame() => StopPlay();

    public void SuspendGame()
    {
        board.isUpdateSuspended = true;
        input?.OnGameSuspended();
    }

    public void ResumeGame() => board.isUpdateSuspended = false;

    public void SuspendGameSounds() => board.isGameSoundsSuspended = true;

    /// <summary>A developer wins any board with the W key.</summary>
    private bool IsWonByDeveloper() =>
        Host.Current.IsForDeveloper
        && !board.isGameEnded
        && Host.Current.Input.TypedText.Contains('w', StringComparison.OrdinalIgnoreCase);

    private void StopPlay()
    {
        board.isGameEnded = true;
        board.isInteractionSuspended = true;
        endTimestampTicks = Host.Current.Clock.UtcNow.Ticks;
    }

    private GameCompleteParams CreateCompleteParams(bool isWin) =>
        new()
        {
            isWin = isWin,
            stageState = gameScreen?.stageState,
            game = this,
        };

    private void PlacePowerup(ChipType powerup, float delay)
    {
        PlacePowerupAction action = new();
        action.Init(
            new PlacePowerupAction.Parameters
            {
                game = this,
                powerup = powerup,
                initialDelay = delay,
                internalAnimation = true,
            }
        );
        board.actionManager.AddAction(action);
    }

    /// <summary>
    /// A quiet board without any move is reshuffled. When that keeps failing, one powerup makes a move; and when no
    /// cell takes even that, the board is over and the player's life is given back.
    /// </summary>
    private void OnNoMovesLeft()
    {
        vainReshuffles++;
        if (vainReshuffles <= MostVainReshuffles)
        {
            ShuffleBoard();
            return;
        }

        if (vainReshuffles == MostVainReshuffles + 1)
        {
            Host.Current.Log.Warning($"No reshuffle brings a move on level '{level.name}': placing a powerup.");
            PlacePowerup(ChipType.Bomb, 0f);
            return;
        }

        Host.Current.Log.Error($"Level '{level.name}' has no move left and takes no powerup: it ends.");
        StopPlay();
        gameScreen?.OnBoardStuck(CreateCompleteParams(isWin: false));
    }
}
