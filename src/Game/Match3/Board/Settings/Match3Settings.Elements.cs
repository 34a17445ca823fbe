namespace VxMatch3;

/// <content>The settings of obstacles and belts, and of the animations of the whole board.</content>
public sealed partial class Match3Settings
{
    public LightSlotComponent.Settings lightSlotSettings { get; set; } = new();
    public BasketBlocker.Settings basketBlockerSettings { get; set; } = new();
    public ConveyorBeltBoardComponent.Settings conveyorBeltSettings { get; set; } = new();
    public WobbleAnimation.Settings chipWobbleSettings { get; set; } = new();
    public WinScreenBoardInAnimation winScreenInAnimation { get; set; } = new();
    public WinScreenBoardOutAnimation winScreenBoardOutAnimation { get; set; } = new();
    public MagicHat.Settings magicHatSettingsBomb { get; set; } = new();
    public BurriedElementPiece.Settings burriedElementPieceSettings { get; set; } = new();
    public GrowingElementPot.Settings growingElementPotSettings { get; set; } = new();
}
