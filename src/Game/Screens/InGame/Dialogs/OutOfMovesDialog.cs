using System.Globalization;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace VxMatch3;

/// <summary>Offers more moves for coins when the last move is made and goals are still open.</summary>
public sealed partial class OutOfMovesDialog : Component
{
    private OutOfMovesDelegate? onYes;
    private OutOfMovesDelegate? onNo;

    /// <summary>Told which dialog was answered.</summary>
    public delegate void OutOfMovesDelegate(OutOfMovesDialog dialog);

    public required Label buttonLabel { get; init; }
    public required Label movesCounterLabel { get; init; }
    public required Label coinsLabel { get; init; }
    public required ComponentPool goalsPool { get; init; }
    public required ComponentPool powerupsPool { get; init; }

    public Match3Game game { get; private set; } = null!;
    public BuyMovesPricesConfig.OfferConfig offer { get; private set; } = null!;
    public MultiLevelGoals goals { get; private set; } = null!;

    public void Show(
        BuyMovesPricesConfig.OfferConfig shownOffer,
        Match3Game endedGame,
        MultiLevelGoals stageGoals,
        OutOfMovesDelegate? yes,
        OutOfMovesDelegate? no
    )
    {
        (offer, game, goals, onYes, onNo) = (shownOffer, endedGame, stageGoals, yes, no);
        NavigationManager.instance?.Push(Object, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public void Hide() => NavigationManager.instance?.Pop();

    public void OnBuyClicked()
    {
        onYes?.Invoke(this);
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
    }

    public void OnNotBuyClicked()
    {
        onNo?.Invoke(this);
        VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
    }

    protected override void OnEnable()
    {
        if (offer == null)
        {
            return;
        }

        VxUtil.ChangeText(buttonLabel, offer.price.cost);
        VxUtil.ChangeText(movesCounterLabel, string.Create(CultureInfo.InvariantCulture, $"+{offer.movesCount}"));
        long coins = VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins);
        VxUtil.ChangeText(coinsLabel, VxFormat.FormatPrice(coins, rem: false));
        GoalsPanelGoal.ShowAll(goals.GetActiveGoals(), goalsPool);
        powerupsPool.Clear();
        foreach (BuyMovesPricesConfig.OfferConfig.PowerupDefinition powerup in offer.powerups)
        {
            powerupsPool.Next<OutOfMovesDialogPowerup>()!.Init(powerup.powerupType, powerup.count);
        }

        powerupsPool.HideNotUsed();
    }
}
