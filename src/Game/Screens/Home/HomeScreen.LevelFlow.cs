using Corvella.Economy;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>The road of a level: from the play button to the board, and back with what it brought.</summary>
public sealed partial class HomeScreen : Match3GameListener
{
    private const int CoinsOfWin = 50;
    private const int StarsOfFirstWin = 1;

    private static WalletManager Wallet => VxPlayerSettings.instance.walletManager;

    /// <summary>A life and the chosen boosters are gone once play has begun.</summary>
    public void OnGameStarted(GameStartedParams startedParams)
    {
        EnergyManager.instance.SpendLifeIfNotFreeEnergy();
        Use(startedParams.game!.initParams!.activeBoosters, 1);
    }

    public void OnGameComplete(GameCompleteParams completeParams)
    {
        Match3StagesDB.Stage? stage = completeParams.game!.initParams!.stage;
        bool isFirstWin = completeParams.isWin && stage is not { isPassed: true };
        stage?.OnGameComplete(completeParams);
        if (completeParams.isWin)
        {
            OnWon(completeParams.game, isFirstWin);
        }
        else
        {
            OnLost(completeParams);
        }
    }

    private static void OnWon(Match3Game game, bool isFirstWin)
    {
        int stars = isFirstWin ? StarsOfFirstWin : 0;
        WinScreen.InitArguments arguments = new()
        {
            baseStageWonCoins = CoinsOfWin,
            previousCoins = Wallet.CurrencyCount(CurrencyType.coins),
            currentStars = Wallet.CurrencyCount(CurrencyType.diamonds) + stars,
            game = game,
            onComplete = LeaveWonLevel,
        };

        // Paid before the celebration, which the player may cut short by closing the window.
        Wallet.AddCurrency(CurrencyType.coins, CoinsOfWin);
        Wallet.AddCurrency(CurrencyType.diamonds, stars);
        EnergyManager.instance.AddLifeIfNotFreeEnergy();
        game.StartWinAnimation(arguments, () => ShowWin(arguments));
    }

    private static void ShowWin(WinScreen.InitArguments arguments)
    {
        Wallet.AddCurrency(CurrencyType.coins, (int)arguments.additionalCoins);
        Find<WinScreen>().Show(arguments);
        VxSoundSystem.Play(VxSoundSystem.MusicType.MainMenuMusic);
    }

    /// <param name="boosters">Taken along to a level.</param>
    /// <param name="times">1 when play begins; -1 gives them back.</param>
    private static void Use(List<BoosterConfig> boosters, int times)
    {
        PlayerInventory inventory = PlayerInventory.instance;
        foreach (BoosterConfig booster in boosters)
        {
            inventory.SetOwned(booster.boosterType, inventory.OwnedCount(booster.boosterType) - times);
            inventory.SetUsedCount(booster.boosterType, inventory.UsedCount(booster.boosterType) + times);
        }
    }

    /// <summary>Off both the win screen and the board below it.</summary>
    private static void LeaveWonLevel() => NavigationManager.instance!.PopMultiple(2);

    private static T Find<T>()
        where T : class => NavigationManager.instance!.GetObject<T>()!;

    /// <summary>A level left before its first move costs nothing, nor does one that can't be played on.</summary>
    private void OnLost(GameCompleteParams completeParams)
    {
        VxSoundSystem.Play(VxSoundSystem.MusicType.MainMenuMusic);
        bool wasPlayed = completeParams.game!.hasPlayedAnyMoves;
        if (!wasPlayed || completeParams.isStuck)
        {
            EnergyManager.instance.AddLifeIfNotFreeEnergy();
        }

        if (!wasPlayed)
        {
            Use(completeParams.game.initParams!.boughtBoosters, -1);
        }

        NavigationManager.instance!.Pop();
        if (wasPlayed)
        {
            ShowPregameDialog(isRetry: true);
        }
    }

    private void ShowPregameDialog(bool isRetry) =>
        Find<PreGameDialog>().Show(Match3StagesDB.instance!.currentStage, isRetry, StartGame);

    private void StartGame(Match3GameParams gameParams)
    {
        Match3StagesDB.Stage stage = gameParams.stage!;
        if (!stage.isPlayable)
        {
            Dialog.instance?.Show("This level can't be played. No life was taken.", "OK");
            return;
        }

        EnergyManager energy = EnergyManager.instance;
        if (!energy.HasEnergyForOneLife())
        {
            string wait = VxFormat.FormatTimeSpan(TimeSpan.FromSeconds(energy.secToNextCoin));
            Dialog.instance?.Show($"No lives left. The next one comes in {wait}.", "OK");
            return;
        }

        gameParams.level = stage.levelReference.level;
        gameParams.levelsList = stage.LevelsOfBoards();
        gameParams.levelIndex = stage.index;
        gameParams.listener = this;
        Find<GameScreen>().Show(gameParams);
    }
}
