using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Shows the lives and the time until the next one, and sells all missing lives together.</summary>
public sealed partial class OutOfLivesDialog : Component
{
    private const float SecondsBetweenRefreshes = 1;

    private LivesPriceConfig.PriceConfig priceConfig = new();
    private Action? onAllLivesRefilled;
    private Action? onMinLivesAvailable;
    private Action? onHide;
    private State initState;
    private State currentState;
    private float sinceRefresh;

    private static int maxLives => EnergyControlConfig.instance.totalCoin;

    private static State StateNow => new(EnergyManager.instance.ownedPlayCoins, EnergyManager.instance.secToNextCoin);

    /// <summary>Uses the number of lives on the screen, so that the player pays the price on the button.</summary>
    private SingleCurrencyPrice RefillPrice => priceConfig.GetPriceForLives(Math.Max(0, maxLives - currentState.lives));

    /// <param name="priceConfig">The price of a life.</param>
    /// <param name="onAllLivesRefilled">Called when all lives are back, whether bought or not.</param>
    /// <param name="onMinLivesAvailable">Called when a player without lives has one again.</param>
    /// <param name="onHide">Called after the dialog has closed.</param>
    public void Show(
        LivesPriceConfig.PriceConfig priceConfig,
        Action? onAllLivesRefilled,
        Action? onMinLivesAvailable,
        Action? onHide
    )
    {
        this.priceConfig = priceConfig;
        this.onAllLivesRefilled = onAllLivesRefilled;
        this.onMinLivesAvailable = onMinLivesAvailable;
        this.onHide = onHide;

        // With a callback, the dialog interrupts "Play": the player didn't ask for lives.
        refill.ComesUnasked = onAllLivesRefilled is not null;
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    /// <summary>Closes the dialog, then tells the caller, which may open another one.</summary>
    public void Hide()
    {
        NavigationManager.instance?.Remove(this);
        onHide?.Invoke();
        VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
    }

    public void ButtonCallback_RefillLives()
    {
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        if (currentState.lives >= maxLives)
        {
            Hide();
        }
        else if (currentState.lives != StateNow.lives)
        {
            // A life has come back since the price was shown: the player must not pay for it.
            Refresh();
        }
        else if (
            VxPlayerSettings.instance.walletManager.TryBuy(
                RefillPrice,
                static () => EnergyManager.instance.FillEnergy()
            )
        )
        {
            new Analytics.LivesRefillBoughtEvent
            {
                config = priceConfig,
                livesBeforeRefill = currentState.lives,
                livesAfterRefill = maxLives,
            }.Send();
            Refresh();
        }
        else
        {
            CurrencyPurchaseDialog.OfferCoins();
        }
    }

    /// <summary>Starts over, also after the shop in front of this dialog has closed.</summary>
    protected override void OnEnable()
    {
        currentState = StateNow;
        initState = currentState;
        UpdateVisuals();
        sinceRefresh = 0;
    }

    protected override void Update()
    {
        sinceRefresh += Host.Current.Clock.Delta;
        if (sinceRefresh >= SecondsBetweenRefreshes)
        {
            Refresh();
        }
    }

    private void Refresh()
    {
        sinceRefresh = 0;
        currentState = StateNow;
        UpdateVisuals();
        if (initState.lives == 0 && currentState.lives > 0)
        {
            onMinLivesAvailable?.Invoke();
        }

        if (currentState.lives == maxLives && initState.lives < currentState.lives)
        {
            onAllLivesRefilled?.Invoke();
        }
    }

    /// <summary>The lives and the time until the next one, as shown.</summary>
    private readonly record struct State(int lives, float secsToNextLife);
}
