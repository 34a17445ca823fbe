using System.Numerics;
using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Framework;

/// <summary>
/// The large button that buys something: a word, the currency and the price in one line. It is blue when the player can
/// pay; else it is orange, as all that leads to more, and says how much is missing.
/// </summary>
public sealed class PriceButton : Component
{
    private const float TextSize = 88;

    private readonly Image ground = new() { HasShadow = true };
    private readonly Image currency = new() { KeepsShape = true };
    private readonly Label word = new();
    private readonly Label amount = new();
    private readonly Label missing = new("", TextStyles.OnCream(40) with { Color = Palette.DeepRed });
    private readonly SceneObject tag;
    private readonly SpendingButton spending;
    private SingleCurrencyPrice? shownPrice;
    private long lack;

    private PriceButton(Action clicked)
    {
        spending = new SpendingButton(clicked) { ComesUnasked = true };
        tag = Ui.Node(
            "Missing",
            UiBox.TopRight(270, 70, left: -14, down: -34),
            new Image("ui/price-tag"),
            Looks.Text(missing, UiBox.Fill(22, 8, 22, 2))
        );
    }

    /// <inheritdoc cref="SpendingButton.ComesUnasked"/>
    public bool ComesUnasked
    {
        set => spending.ComesUnasked = value;
    }

    /// <param name="word">What the money is for: "Buy", "Refill".</param>
    /// <param name="box">190 high.</param>
    /// <param name="clicked">Makes the sound too, and is called also when the player can't pay.</param>
    public static PriceButton Create(string word, UiBox box, Action clicked)
    {
        PriceButton button = new(clicked);
        button.word.Text = word;
        _ = Ui.Node(
            "Button " + word,
            box,
            // In this order: once it would charge, it takes no press in the same step.
            button,
            button.spending,
            button.ground,
            Ui.Node(
                "Line",
                UiBox.Fill(0, 18, 0, 0),
                new Stack { IsRow = true, Spacing = 18 },
                Looks.Text(button.word, UiBox.Middle(0, 0)),
                Ui.Node("Currency", UiBox.Middle(114, 114), button.currency),
                Looks.Text(button.amount, UiBox.Middle(0, 0))
            ),
            button.tag
        );
        return button;
    }

    public void Show(SingleCurrencyPrice price)
    {
        (shownPrice, lack) = (price, LackFor(price));
        AssetStore assets = Host.Current.Assets;
        ground.Sprite = assets.Load<Sprite>(lack > 0 ? "ui/button-orange" : "ui/button-blue");
        currency.Sprite = assets.Load<Sprite>(CurrencyPictures.Of(price.currency));
        TextStyle style = TextStyles.Raised(TextSize, lack > 0 ? Palette.DeepOrange : Palette.DeepBlue);
        Write(word, word.Text, style);
        Write(amount, $"{price.cost}", style);
        missing.Text = $"{lack} short";
        tag.SetActive(lack > 0);
        spending.OnlyExplains = lack > 0;
    }

    /// <summary>A paid pack may arrive at any time; a button that would charge must not look as if it led to the shop.</summary>
    protected override void Update()
    {
        if (shownPrice is not null && LackFor(shownPrice) != lack)
        {
            Show(shownPrice);
        }
    }

    private static long LackFor(SingleCurrencyPrice price) =>
        price.cost - VxPlayerSettings.instance.walletManager.CurrencyCount(price.currency);

    private static void Write(Label label, string text, TextStyle style)
    {
        label.Text = text;
        label.Style = style with { SmallestSize = 0 };
        label.Object.Get<UiBox>()!.SizeDelta = new Vector2(label.TextSize.X, 120);
    }
}
