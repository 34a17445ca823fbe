using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace VxMatch3;

/// <summary>Offers more moves for coins when the last move is made and goals are still open. Who opened it charges.</summary>
public sealed partial class OutOfMovesDialog : Component, IRemoveFromHistoryEventListener
{
    private OutOfMovesDelegate? onYes;
    private OutOfMovesDelegate? onNo;

    /// <summary>Told which dialog was answered.</summary>
    public delegate void OutOfMovesDelegate(OutOfMovesDialog dialog);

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

    public void Hide() => NavigationManager.instance?.Remove(this);

    /// <summary>Answered or not, it keeps no board in memory.</summary>
    public void OnRemovedFromNavigationHistory() => (game, goals, onYes, onNo) = (null!, null!, null, null);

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
        if (game == null)
        {
            return;
        }

        buy.Show(offer.price);
        movesCounterLabel.Text = $"+{offer.movesCount} moves";
        rankedBoosters.Init(game.initParams?.giftBoosterLevel ?? 0);
        GoalsPanelGoal.ShowAll(goals.GetActiveGoals(), goalsPool);
        powerupsPool.Clear();
        foreach (BuyMovesPricesConfig.OfferConfig.PowerupDefinition powerup in offer.powerups)
        {
            powerupsPool.Next<OutOfMovesDialogPowerup>()!.Init(powerup.powerupType, powerup.count);
        }

        powerupsPool.HideNotUsed();
    }

    /// <summary>Giving up costs a life, so the key must be meant for it, and not for the shop that just closed.</summary>
    private void OnBackKey()
    {
        if (giveUp.Get<SpendingButton>()!.IsInteractable)
        {
            OnNotBuyClicked();
        }
    }
}
