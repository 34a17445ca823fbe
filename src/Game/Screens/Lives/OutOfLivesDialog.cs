using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Shows the lives and the wait for the next one, and sells all that are missing.</summary>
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

    /// <summary>By the lives that are shown, so that nobody pays another price than the one on the button.</summary>
    private SingleCurrencyPrice RefillPrice => priceConfig.GetPriceForLives(Math.Max(0, maxLives - currentState.lives));

    /// <param name="priceConfig">What a life costs.</param>
    /// <param name="onAllLivesRefilled">The last missing life is back, bought or waited for.</param>
    /// <param name="onMinLivesAvailable">A player without any has one again; comes before the other.</param>
    /// <param name="onHide">The dialog has closed.</param>
    public void Show(
        LivesPriceConfig.PriceConfig priceConfig,
        Action? onAllLivesRefilled,
        Action? onMinLivesAvailable,
        Action? onHide
    )
    {
        (this.priceConfig, this.onHide) = (priceConfig, onHide);
        (this.onAllLivesRefilled, this.onMinLivesAvailable) = (onAllLivesRefilled, onMinLivesAvailable);

        // Whoever wants to go on with something else hasn't asked for lives.
        refill.ComesUnasked = onAllLivesRefilled is not null;
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    /// <summary>Leaves before it tells the caller, who may open something else.</summary>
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
            // A life has come back since the price was written, and must not be paid for.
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

    /// <summary>Begins afresh, also when the shop above it has closed.</summary>
    protected override void OnEnable()
    {
        initState = currentState = StateNow;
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

    /// <summary>The lives, and the wait for the next, as they are shown.</summary>
    private readonly record struct State(int lives, float secsToNextLife);
}
