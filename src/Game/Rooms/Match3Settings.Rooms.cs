using Corvella.Rooms;

namespace VxMatch3;

/// <content>The tuning of buying things for a room.</content>
public sealed partial class Match3Settings
{
    public ConfirmPurchasePanel.Settings confirmPurchasePanelSettings { get; set; } = new();
    public DragButton.Settings dragButtonSettings { get; set; } = new();
}
