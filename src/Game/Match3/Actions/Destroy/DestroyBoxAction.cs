namespace VxMatch3;

/// <summary>A box breaks.</summary>
public sealed class DestroyBoxAction : DestroyAnimationAction
{
    protected override DestroyAnimationSettings animationSettings => slot.game.settings.destroyBoxActionSettings;

    public void Init(InitArguments initArguments) => Init(initArguments.chip, initArguments.slot);

    protected override void OnAnimationStart() =>
        slot.game.particles?.CreateParticles(
            slot.localPositionOfCenter,
            Match3Particles.PositionType.BoxDestroy,
            ChipType.Box,
            0
        );

    /// <summary>What breaks, and in which cell.</summary>
    public struct InitArguments
    {
        public SlotComponent chip;
        public Slot slot;
    }

    /// <summary>How a box goes away.</summary>
    public sealed class Settings : DestroyAnimationSettings;
}
