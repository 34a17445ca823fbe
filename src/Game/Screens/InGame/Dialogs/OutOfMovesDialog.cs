using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace VxMatch3;

/// <summary>
/// Offers more moves for coins if goals are missing after the last move. A callback makes the purchase.
/// </summary>
public sealed partial class OutOfMovesDialog : Component, IRemoveFromHistoryEventListener
{
    private OutOfMovesDelegate? onYes;
    private OutOfMovesDelegate? onNo;

    /// <summary>Called with the dialog that the player has answered.</summary>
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
        offer = shownOffer;
        game = endedGame;
        goals = stageGoals;
        onYes = yes;
        onNo = no;
        NavigationManager.instance?.Push(Object, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public void Hide() => NavigationManager.instance?.Remove(this);

    /// <summary>Releases the board, so that it doesn't stay in memory.</summary>
    public void OnRemovedFromNavigationHistory()
    {
        game = null!;
        goals = null!;
        onYes = null;
        onNo = null;
    }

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

    /// <summary>
    /// Gives up, unless the button is locked. A closing shop locks it: the key may be meant for the shop.
    /// </summary>
    private void OnBackKey()
    {
        if (giveUp.Get<SpendingButton>()!.IsInteractable)
        {
            OnNotBuyClicked();
        }
    }
}
