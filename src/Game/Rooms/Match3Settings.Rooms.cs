using Corvella.Framework;
using Corvella.Rooms;

namespace VxMatch3;

/// <content>The settings for purchases in a room.</content>
public sealed partial class Match3Settings
{
    public ConfirmPurchasePanel.Settings confirmPurchasePanelSettings { get; set; } = new();
    public DecorateRoomSceneVisualItem.Settings visualItemAnimationSettings { get; set; } = new();
    public StarConsumeAnimation.Settings starConsumeSettings { get; set; } = new();
    public MoneyPickupAnimation.Settings moneyPickupAnimationSettings { get; set; } = new();
    public TutorialHandController.Settings tutorialHandSettings { get; set; } = new();
    public DragButton.Settings dragButtonSettings { get; set; } = new();
}
