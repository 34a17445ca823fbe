using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <content>The room at rest: a buy button over what is on offer, and a tap on what is owned.</content>
public sealed partial class DecorateRoomScreen
{
    private readonly ComponentPool visualItemsPool = new()
    {
        parent = Ui.Node("Items", UiBox.Fill()),
        template = DecorateRoomSceneVisualItem.Create,
    };

    /// <summary>One for each item of the room, on offer or not.</summary>
    public List<DecorateRoomSceneVisualItem> uiVisualItems { get; } = [];

    /// <summary>Lays the room out for the player, and starts whatever is due; every panel and message ends here.</summary>
    /// <param name="room">Without one the player is offered to try again.</param>
    /// <param name="isFirstTime">The home has just come into view.</param>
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

            // What is being said goes on: whoever plays on at once would hear the same first lines after every level.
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

    /// <summary>Takes away all buy buttons and outlines.</summary>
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

        (DecorateRoomSceneVisualItem? foremost, int depth) = (null, int.MinValue);
        foreach (DecorateRoomSceneVisualItem item in uiVisualItems)
        {
            GraphicsSceneConfig.VisualObject data = item.visualObjectBehaviour.visualObject;
            if (
                data.isOwned
                && data.GetHitResult(TransformWorldToPSDPoint(point)) is { isHit: true } hit
                && hit.hitDepth >= depth
            )
            {
                (foremost, depth) = (item, hit.hitDepth);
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

    /// <summary>Gives the last item on offer that opens by itself, if there is one.</summary>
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
                autoSelected = item.visualObject.sceneObjectInfo.autoSelect ? button : autoSelected;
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
