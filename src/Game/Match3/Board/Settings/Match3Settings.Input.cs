using Corvella.Framework;

namespace VxMatch3;

/// <content>The settings of input, previews and hints.</content>
public sealed partial class Match3Settings
{
    public ShowPotentialMatchAction.Settings showPotentialMatchesSettings { get; set; } = new();
    public TutorialHandController.Settings tutorialSwipeSettings { get; set; } = new();
    public TutorialHandController.Settings tutorialTouchSettings { get; set; } = new();
    public PlayerInput.Settings playerInputSettings { get; set; } = new();
    public PlayerInput.MoveFromLineAffector.Settings playerInputMoveFromLineSettings { get; set; } = new();
    public PlayerInput.ExplosionAffector.Settings explosionAffectorSettings { get; set; } = new();
    public PlayerInputCrossAffector.Settings playerInputCrossAffectorSettings { get; set; } = new();
    public DiscoBallAffector.Settings discoBallAffectorSettings { get; set; } = new();
    public SwipeAffector.Settings swipeAffectorSettings { get; set; } = new();
    public SeekingMissleAffector.Settings seekingMissleAffectorSettings { get; set; } = new();
    public PowerLineAffector.Settings powerLineAffectorSettings { get; set; } = new();
    public PowerCrossAffector.Settings powerCrossAffectorSettings { get; set; } = new();
    public CombineChipAffectors.Settings combineChipAffectorSettings { get; set; } = new();
}
