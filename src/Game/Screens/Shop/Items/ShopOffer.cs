using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>An offer on a large card or a small button. A press buys the product.</summary>
public abstract class ShopOffer : ShopElement, InAppBackend.Listener
{
    private static readonly Curve Dip = new(new(0, 1), new(0.4f, 0.9f), new(1, 1));

    private readonly Label priceLabel = new();
    private CurrencyItemAnimation clickAnimation = null!;
    private InAppBackend? backend;

    /// <summary>The shop that sells the offer. If null, the product is bought already.</summary>
    public CurrencyPurchaseDialog? screen { get; init; }

    public OffersDB.ProductDefinition? product { get; private set; }

    public bool onlyForShow => screen is null;

    public virtual void Init(OffersDB.ProductDefinition product)
    {
        this.product = product;
        clickAnimation.Stop();
        clickAnimation.Init();
        UpdatePrice();
    }

    public void UpdatePrice()
    {
        string price = product?.mocupPrice ?? "";
        priceLabel.Text = onlyForShow ? "Purchased" : price;
    }

    public void OnInitialized(InAppBackend.InitializeArguments arguments)
    {
        if (arguments.isSuccess)
        {
            UpdatePrice();
        }
    }

    public void OnPurchase(InAppBackend.PurchaseEventArguments arguments) { }

    protected SceneObject PriceButton(UiBox box, float textSize)
    {
        bool isForSale = !onlyForShow && IAPManager.CanBuy;
        priceLabel.Style = TextStyles.Raised(textSize, isForSale ? Palette.DeepBlue : Palette.Slate);
        SceneObject button = Ui.Node(
            "Ground",
            UiBox.Fill(),
            new Image(isForSale ? "ui/price-button" : "ui/price-button-purchased"),
            Widgets.Text(priceLabel, UiBox.Fill(left: 36, bottom: 22, right: 36, top: 4))
        );
        clickAnimation = Animate(button, button.Add<CanvasGroup>(), seconds: 0.12f, Dip, Curve.One);
        return Ui.Node("Price", box, button);
    }

    protected void OnPressed() => clickAnimation.Play(delay: 0, onEnd: () => screen?.OnButtonPressed(this));

    protected override void Wake() => fading.TakesPointer = !onlyForShow;

    protected override void OnEnable()
    {
        backend = onlyForShow ? null : InAppBackend.instance;
        backend?.AddListener(this);
    }

    protected override void OnDisable() => backend?.RemoveListener(this);
}
