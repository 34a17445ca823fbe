using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace Corvella.Rooms;

/// <content>The purchase of an item, and the choice of its variation.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly VisualObjectParticles visualObjectParticles = new();
    private readonly StarConsumeAnimation starConsumeAnimation = StarConsumeAnimation.Create();

    public ConfirmPurchasePanel confirmPurchasePanel { get; } = ConfirmPurchasePanel.Create();

    public VariationPanel variationPanel { get; } = VariationPanel.Create();

    public MoneyPickupAnimation moneyPickupAnimation { get; } = MoneyPickupAnimation.Create();

    /// <summary>Whether a developer can buy items without enough stars.</summary>
    public bool noCoinsForPurchase { get; set; }

    public void VisualItemCallback_OnBuyItemPressed(DecorateRoomSceneVisualItem item)
    {
        Screens.SoftenChange();
        CloseInOn(item);
        confirmPurchasePanel.Show(item, this);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    /// <summary>Buys the item. Without enough stars, offers the next level instead.</summary>
    public void ConfirmPurchasePanelCallback_OnConfirm(DecorateRoomSceneVisualItem item)
    {
        GraphicsSceneConfig.VisualObject data = item.visualObjectBehaviour.visualObject;
        SingleCurrencyPrice price = data.sceneObjectInfo.price;
        WalletManager wallet = VxPlayerSettings.instance.walletManager;
        Screens.SoftenChange();
        VxUtil.Hide(confirmPurchasePanel);
        Host.Current.Log.Info($"Price is {price.cost} {price.currency}");

        // Don't sell an item twice.
        if (data.isOwned)
        {
            InitScene(scene, isFirstTime: false);
            return;
        }

        bool canBuyForFree = noCoinsForPurchase && Host.Current.IsForDeveloper;
        if (canBuyForFree && !wallet.CanBuyItemWithPrice(price))
        {
            price = new SingleCurrencyPrice(cost: 0, price.currency);
        }

        if (!wallet.TryBuy(price, give: () => data.isOwned = true))
        {
            ShowPregameDialog();
            return;
        }

        ShowVariations(item, isPurchased: true);
        currencyPanel.SetLabels();
        new Analytics.RoomItemBoughtEvent
        {
            price = price,
            screen = this,
            visualObject = data,
            variation = item.visualObjectBehaviour.activeVariation.variation,
            numberOfItemsOwned = scene!.ownedItemsCount,
        }.Send();
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public void ShowVariations(DecorateRoomSceneVisualItem item, bool isPurchased)
    {
        CloseInOn(item);
        uiVisualItems.Clear();
        item.visualObjectBehaviour.SetVisualState();
        variationPanel.Show(this, item, isPurchased);
        if (isPurchased)
        {
            ShowStarConsumeAnimation(item, onEnd: null);
        }

        Sparkle(VisualObjectParticles.PositionType.ChangeSuccess, item);
    }

    public void ShowStarConsumeAnimation(DecorateRoomSceneVisualItem item, Action? onEnd)
    {
        SceneObject starOnCounter = currencyPanel.DisplayForCurrency(CurrencyType.diamonds)!.currencySymbol;
        starConsumeAnimation.Show(new StarConsumeAnimation.InitParams(starOnCounter, item, onEnd));
    }

    public void VariationPanelCallback_OnClosed(VariationPanel panel)
    {
        DecorateRoomSceneVisualItem item = panel.uiItem;
        item.visualObjectBehaviour.SetMarkersActive(false);
        if (panel.isPurchased || panel.isVariationChanged)
        {
            Sparkle(VisualObjectParticles.PositionType.BuySuccess, item);
            VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonConfirm);
        }

        if (panel.isPurchased)
        {
            CelebratePurchase(scene!, item.visualObjectBehaviour.visualObject);
        }
        else
        {
            InitScene(scene, isFirstTime: false);
        }
    }

    /// <summary>Zooms in on an item and shows its outline. Hides all controls except the counters.</summary>
    private void CloseInOn(DecorateRoomSceneVisualItem item)
    {
        HideSelectionUI();
        item.ShowMarkers();
        item.visualObjectBehaviour.ReadLooksAhead();
        scene!.ZoomIn(item.visualObjectBehaviour);
        scene.AnimateCharacterAlphaTo(0);
        controlWidgets.SetActive(false);
        currencyPanel.ShowShopButton(false);
        zoomShade.SetActive(true);
    }

    private void ClosePanels()
    {
        VxUtil.Hide(confirmPurchasePanel);
        VxUtil.Hide(variationPanel);
        VxUtil.Hide(starConsumeAnimation);
        zoomShade.SetActive(false);
    }

    private void Sparkle(VisualObjectParticles.PositionType type, DecorateRoomSceneVisualItem item) =>
        visualObjectParticles.CreateParticles(type, scene!.rootTransform, item.visualObjectBehaviour);
}
