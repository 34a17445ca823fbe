using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Screens;

/// <summary>The counters of the player's coins and stars.</summary>
public sealed class CurrencyPanel : Component, InAppBackend.Listener
{
    private InAppBackend? backend;
    private SceneObject shopButton = null!;

    public List<CurrencyDisplay> currencyDisplays { get; init; } = [];

    /// <summary>Creates the counters and a button to the shop, with space for the lives on the left.</summary>
    public static SceneObject Create()
    {
        SceneObject coins = CurrencyDisplay.Create(CurrencyType.coins, UiBox.TopLeft(318, 76, right: 400, down: 46));
        SceneObject stars = CurrencyDisplay.Create(CurrencyType.diamonds, UiBox.TopLeft(196, 76, right: 826, down: 46));
        CurrencyPanel panel = new()
        {
            currencyDisplays = [coins.Get<CurrencyDisplay>()!, stars.Get<CurrencyDisplay>()!],
            shopButton = CurrencyShowButton.Create(UiBox.Right(110, 110, left: -47)),
        };
        panel.shopButton.SetParent(coins);
        return Ui.Node("Currencies", UiBox.Top(1080, 160), panel, coins, stars);
    }

    public void SetLabels()
    {
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        foreach (CurrencyDisplay display in currencyDisplays)
        {
            display.Init(wallet.CurrencyCount(display.currencyType));
        }
    }

    public void Show() => VxUtil.Show(this);

    public void Hide() => VxUtil.Hide(this);

    /// <summary>Shows or hides the button to the shop.</summary>
    public void ShowShopButton(bool isShown) => shopButton.SetActive(isShown);

    public CurrencyDisplay? DisplayForCurrency(CurrencyType currencyType) =>
        currencyDisplays.Find(display => display.currencyType == currencyType);

    public void OnInitialized(InAppBackend.InitializeArguments arguments) { }

    public void OnPurchase(InAppBackend.PurchaseEventArguments arguments) => SetLabels();

    protected override void OnEnable()
    {
        SetLabels();
        backend = InAppBackend.instance;
        backend?.AddListener(this);
        IAPManager.instance?.BelongingsChanged += SetLabels;
    }

    protected override void OnDisable() => IAPManager.instance?.BelongingsChanged -= SetLabels;

    protected override void OnDestroy() => backend?.RemoveListener(this);
}
