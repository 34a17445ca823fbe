namespace VxMatch3;

/// <content>The settings of moves, powerups and their effects.</content>
public sealed partial class Match3Settings
{
    public DestroyChipAction.Settings destroyActionSettings { get; set; } = new();
    public DestroyChipAction.Settings destroyActionSettingsRocket { get; set; } = new();
    public DestroyChipActionGrow.Settings destroyActionGrowSettings { get; set; } = new();
    public DestroyBoxAction.Settings destroyBoxActionSettings { get; set; } = new();
    public DestroyChipActionExplosion.Settings destroyChipActionExplosionSettings { get; set; } = new();
    public DestroyFromGravityAction.Settings destroyFromGravityAction { get; set; } = new();
    public DestroyMatchingIslandBlinkAction.Settings destroyIslandBlinkSettings { get; set; } = new();
    public DestroyMatchingIslandBlinkAction.Settings destroyAfterSettings { get; set; } = new();
    public ExplosionAction.Settings explosionSettings { get; set; } = new();
    public CrossExplosionAction.Settings crossExplosionSettings { get; set; } = new();
    public FlyRocketPieceAction.Settings flyRocketPieceSettings { get; set; } = new();
    public FlyCrossRocketAction.Settings flyCrossRocketActionSettings { get; set; } = new();
    public SwapChipsAction.Settings swapChipsActionSettings { get; set; } = new();
    public SwapToMatchAction.Settings swapToMatchActionSettings { get; set; } = new();
    public ShowSwapNotPossibleAction.Settings showSwapNotPossibleActionSettings { get; set; } = new();
    public CreatePowerupAction.Settings createPowerupActionSettings { get; set; } = new();
    public PlacePowerupAction.Settings placePowerupActionSettings { get; set; } = new();
    public DiscoBallDestroyAction.Settings discoBallDestroyActionSettings { get; set; } = new();
    public SeekingMissileAction.Settings seekingMissileSettings { get; set; } = new();
    public ComboSeekingMissileAction.Settings seekingMissileComboSettings { get; set; } = new();
    public CollectGoalAction.Settings collectGoalSettings { get; set; } = new();
    public CollectBurriedElementAction.Settings collectBurriedEelementSettings { get; set; } = new();
    public CollectPointsAction.Settings collectPointsActionSettings { get; set; } = new();
    public AnimateGrowingElementOnChip.Settings animateGrowingElementOnChipSettings { get; set; } = new();
    public AnimateCarryPiece.Settings animateCarryPieceSettings { get; set; } = new();
}
