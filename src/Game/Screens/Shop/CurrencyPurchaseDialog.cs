using System.Collections;
using Corvella.Economy;
using Corvella.Framework;
using VxMatch3;
using SFXType = Corvella.Framework.VxSoundSystem.SFXType;

namespace Corvella.Screens;

/// <summary>The shop. Its first page has a few offers, and a button to the page with all offers.</summary>
public sealed partial class CurrencyPurchaseDialog : UILayer
{
    private const float animationDelayPerColumn = 0.045f;

    private readonly FrameRoutine animateOutEnum = new();
    private Action? onHide;
    private OffersDB? offers;
    private bool isClosing;

    public enum PageType
    {
        FirstPage = 0,
        AllPage = 1,
    }

    public PageType type { get; private set; }

    /// <summary>Opens the shop with the game's catalogue.</summary>
    public static void Open() =>
        NavigationManager.instance?.GetObject<CurrencyPurchaseDialog>()?.Show(OffersDB.instance, onHide: null);

    /// <summary>
    /// Helps a player who can't pay a price: opens the shop. If nothing is for sale, says how to win coins.
    /// </summary>
    public static void OfferCoins()
    {
        if (IAPManager.CanBuy)
        {
            Open();
        }
        else
        {
            Dialog.instance?.Show("Not enough coins. Every level you win brings some, and so do gifts.", "OK");
        }
    }

    public void Show(OffersDB? offers, Action? onHide)
    {
        this.offers = offers;
        this.onHide = onHide;
        type = PageType.FirstPage;
        if (NavigationManager.instance is { } stack && !stack.IsOnStack(this))
        {
            stack.Push(this);
        }
    }

    /// <summary>Builds the page, and lets it appear column by column.</summary>
    public void Init()
    {
        if (!IsRunning || isClosing)
        {
            return;
        }

        animateOutEnum.Stop();
        BuildPage();
        for (int i = 0; i < bigItems.Count; i++)
        {
            bigItems[i].AnimateIn(i * animationDelayPerColumn);
        }

        for (int i = 0; i < smallItems.Count; i++)
        {
            smallItems[i].AnimateIn(DelayOfSlot(i));
        }

        nextButton.AnimateIn(DelayOfSlot(smallItems.Count));
    }

    public void ButtonCallback_Next()
    {
        if (!animateOutEnum.IsRunning)
        {
            type = PageType.AllPage;
            VxSoundSystem.Play(SFXType.ButtonPress);
            animateOutEnum.Start(DoAnimateOut(Init));
        }
    }

    /// <summary>Closes the shop without a sound, since the button plays one.</summary>
    public void ButtonCallback_Close() => Hide();

    public void Hide()
    {
        if (!isClosing)
        {
            isClosing = true;
            animateOutEnum.Start(DoAnimateOut(OnHideEnd));
        }
    }

    public override void OnGoBack(NavigationManager nav) => Hide();

    public void OnButtonPressed(ShopOffer item)
    {
        if (!animateOutEnum.IsRunning && item.product is { } product)
        {
            BuyOffer(product);
        }
    }

    public void BuyOffer(OffersDB.ProductDefinition product)
    {
        VxSoundSystem.Play(SFXType.ButtonPress);
        if (IAPManager.instance?.CustomBuyIAP(product, Init) != true)
        {
            Dialog.instance?.Show(SellsNothing, "OK");
        }
    }

    protected override void OnEnable()
    {
        isClosing = false;
        Init();
        if (!VxInAppPurchase.instance.IsInventoryAvailable())
        {
            VxInAppPurchase.instance.QueryInventory();
        }
    }

    protected override void Update()
    {
        animateOutEnum.Step();
        FollowWindow();
    }

    /// <summary>Returns when a small button appears: after the large cards, column by column.</summary>
    private float DelayOfSlot(int slot)
    {
        int column = bigItems.Count + (slot / smallItemsPerGroup);
        return column * animationDelayPerColumn;
    }

    /// <summary>Lets the page disappear column by column, beginning with the last.</summary>
    private IEnumerator DoAnimateOut(Action onEnd)
    {
        EnumeratorsList animations = new EnumeratorsList().Add(nextButton.AnimateOut(delay: 0));

        // The small buttons, from the last to the first.
        float lastDelay = 0;
        for (int i = 1; i <= smallItems.Count; i++)
        {
            int columnFromEnd = (i - 1) / smallItemsPerGroup;
            lastDelay = columnFromEnd * animationDelayPerColumn;
            animations.Add(smallItems[^i].AnimateOut(lastDelay));
        }

        // After them the large cards, from the last to the first.
        for (int i = 1; i <= bigItems.Count; i++)
        {
            animations.Add(bigItems[^i].AnimateOut(lastDelay + (i * animationDelayPerColumn)));
        }

        while (animations.Update())
        {
            yield return null;
        }

        onEnd();
    }

    private void OnHideEnd()
    {
        onHide?.Invoke();
        NavigationManager.instance?.Remove(this);
    }
}
