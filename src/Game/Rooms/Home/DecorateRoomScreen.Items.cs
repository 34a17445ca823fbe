using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>The room at rest: a buy button over each item that can be bought, and taps on owned items.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly ComponentPool visualItemsPool = new()
    {
        parent = Ui.Node("Items", UiBox.Fill()),
        template = DecorateRoomSceneVisualItem.Create,
    };

    /// <summary>The buttons of all items in the room. Those of items that can't be bought now are hidden.</summary>
    public List<DecorateRoomSceneVisualItem> uiVisualItems { get; } = [];

    /// <summary>Shows the room and starts what is due next. Called at the end of every panel and message.</summary>
    /// <param name="room">The room; if null, the player can try to load it again.</param>
    /// <param name="isFirstTime">Whether the home has just appeared.</param>
    public void InitScene(DecoratingScene? room, bool isFirstTime)
    {
        if (room is null)
        {
            InitRetry();
            return;
        }

        ClosePanels();
        secondsToGift = 0;
        if (isFirstTime)
        {
            room.SetCharacterAlpha(0);
            aspectBars.Hide();

            // A scene with words continues. If it started over, a player would hear its first lines after every level.
            if (!room.isTalking)
            {
                room.StopCharacterAnimation();
            }
        }

        groupFooter.Init(room);
        room.ZoomOut();
        DecorateRoomSceneVisualItem? autoSelected = LayOutItemButtons(room);
        room.ReleaseUnseenLooks();
        ShowControls();
        if (IsEndingDue(room))
        {
            // The game was closed between the last purchase and the room's gift.
            CelebrateLastPurchase(room);
        }
        else if (isFirstTime && road.TellStartMessages(() => InitScene(scene, isFirstTime: false)))
        {
            HideSelectionUI();
            controlWidgets.SetActive(false);
        }
        else if (autoSelected is not null)
        {
            VisualItemCallback_OnBuyItemPressed(autoSelected);
        }
        else if (isFirstTime && IsDailyGiftDue)
        {
            secondsToGift = SecondsBeforeGift;
        }
        else
        {
            PlayFittingScene(room);
        }
    }

    /// <summary>Hides all buy buttons and outlines.</summary>
    public void HideSelectionUI()
    {
        foreach (DecorateRoomSceneVisualItem item in uiVisualItems)
        {
            VxUtil.Hide(item);
            item.visualObjectBehaviour.SetMarkersActive(false);
        }
    }

    /// <summary>Opens the looks of the foremost owned item at a point of the world.</summary>
    public void ButtonCallback_OnSceneClick(Vector3 point)
    {
        if (scene is null)
        {
            return;
        }

        DecorateRoomSceneVisualItem? foremost = null;
        int depth = int.MinValue;
        foreach (DecorateRoomSceneVisualItem item in uiVisualItems)
        {
            GraphicsSceneConfig.VisualObject data = item.visualObjectBehaviour.visualObject;
            if (!data.isOwned)
            {
                continue;
            }

            GraphicsSceneConfig.VisualObject.HitResult hit = data.GetHitResult(TransformWorldToPSDPoint(point));
            if (hit.isHit && hit.hitDepth >= depth)
            {
                foremost = item;
                depth = hit.hitDepth;
            }
        }

        VxSoundSystem.Play(foremost is null ? VxSoundSystem.SFXType.CancelPress : VxSoundSystem.SFXType.ButtonPress);
        if (foremost is not null)
        {
            ShowVariations(foremost, isPurchased: false);
        }
    }

    public Vector3 TransformPSDToWorldPoint(Vector2 point) => scene?.PSDToWorldPoint(point) ?? default;

    public Vector2 TransformWorldToPSDPoint(Vector3 point) => scene?.WorldToPSDPoint(point) ?? default;

    /// <summary>Creates the items' buttons. Returns the last one whose purchase opens by itself, or null.</summary>
    private DecorateRoomSceneVisualItem? LayOutItemButtons(DecoratingScene room)
    {
        ClearItemButtons();
        DecorateRoomSceneVisualItem? autoSelected = null;
        int onOffer = 0;
        foreach (VisualObjectBehaviour item in room.visualObjectBehaviours)
        {
            DecorateRoomSceneVisualItem button = visualItemsPool.Next<DecorateRoomSceneVisualItem>()!;
            button.Init(item, this, onOffer, delay: 0);
            uiVisualItems.Add(button);
            if (room.IsBuyable(item))
            {
                onOffer++;
                if (item.visualObject.sceneObjectInfo.autoSelect)
                {
                    autoSelected = button;
                }
            }
        }

        return autoSelected;
    }

    private void ClearItemButtons()
    {
        uiVisualItems.Clear();
        visualItemsPool.Clear();
        visualItemsPool.HideNotUsed();
    }
}
