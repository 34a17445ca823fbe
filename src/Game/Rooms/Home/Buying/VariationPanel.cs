using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Rooms;

/// <summary>The tray with an item's looks. Each tap changes the room and is saved at once; closing only tells of it.</summary>
public sealed class VariationPanel : Component
{
    private const float buttonPadding = 16;

    private readonly ComponentPool buttonPool = new()
    {
        parent = Ui.Node("Swatches", UiBox.Fill(0, 0, 0, 8)),
        template = VariationButton.Create,
    };
    private DecorateRoomScreen screen = null!;
    private int variationIndexAtStart;

    public DecorateRoomSceneVisualItem uiItem { get; private set; } = null!;

    /// <summary>It was opened by a purchase.</summary>
    public bool isPurchased { get; private set; }

    /// <summary>Any look was tapped, were it the one that the item had.</summary>
    public bool isVariationChanged { get; private set; }

    public static VariationPanel Create()
    {
        VariationPanel panel = new();
        SceneObject tray = Looks.SwatchTray("Pick a look", panel.OnBackgroundClick, panel.buttonPool.parent!);
        tray.SetActive(false);
        return tray.Add(panel);
    }

    public void Show(DecorateRoomScreen owner, DecorateRoomSceneVisualItem item, bool purchased)
    {
        (screen, uiItem, isPurchased, isVariationChanged) = (owner, item, purchased, false);
        VisualObjectBehaviour behaviour = item.visualObjectBehaviour;
        int count = behaviour.variations.Count;
        buttonPool.Clear();
        for (int i = 0; i < count; i++)
        {
            VariationButton button = buttonPool.Next<VariationButton>()!;
            UiBox box = button.Object.Get<UiBox>()!;
            box.AnchoredPosition = new Vector2((i - ((count - 1) / 2f)) * (box.Size.X + buttonPadding), 0);
            button.Init(this, behaviour, i);
        }

        buttonPool.HideNotUsed();
        VxUtil.Show(this);
        behaviour.activeVariation.ScaleAnimation(0, hide: false);
        variationIndexAtStart = behaviour.visualObject.ownedVariationIndex;
    }

    public void ButtonCallback_OnChange()
    {
        isVariationChanged = true;
        foreach (SceneObject swatch in buttonPool.UsedObjects)
        {
            swatch.Get<VariationButton>()!.ShowWhetherChosen();
        }
    }

    public void OnBackgroundClick()
    {
        GraphicsSceneConfig.VisualObject data = uiItem.visualObjectBehaviour.visualObject;
        NavigationManager.instance?.SoftenChange();
        VxUtil.Hide(this);
        screen.VariationPanelCallback_OnClosed(this);
        if (data.ownedVariationIndex != variationIndexAtStart)
        {
            new Analytics.RoomItemChangedEvent
            {
                screen = screen,
                visualObject = data,
                variation = data.ownedVariation,
            }.Send();
        }
    }
}
