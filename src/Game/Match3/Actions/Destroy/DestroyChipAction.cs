using Corvella.Engine;

namespace VxMatch3;

/// <summary>Animates how a destroyed piece shrinks and fades.</summary>
public sealed class DestroyChipAction : DestroyAnimationAction
{
    private InitArguments initArguments;

    private Settings settings
    {
        get
        {
            Settings general = slot.game.settings.destroyActionSettings;
            bool hasRocketSettings = general.useRocketDestroySettings && initArguments.isFromRocket;
            return hasRocketSettings ? slot.game.settings.destroyActionSettingsRocket : general;
        }
    }

    protected override DestroyAnimationSettings animationSettings => settings;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        Init(initArguments.chip, initArguments.slot);
        slot.light?.AddLight(settings.lightIntensity);
    }

    protected override void OnAnimationStart()
    {
        Chip chip = initArguments.chip;
        Match3Particles.PositionType burst = initArguments.isFromRocket
            ? Match3Particles.PositionType.OnDestroyChipRocket
            : Match3Particles.PositionType.OnDestroyChip;
        SceneObject? particles = slot.game.particles?.CreateParticles(chip, burst);
        ChipBehaviour? chipView = chip.GetComponentBehaviour<ChipBehaviour>();
        chipView?.SetBrightness(settings.brightness);
        if (settings.useChipAnimation)
        {
            chipView?.StartChipDestroyAnimation(particles);
        }
    }

    /// <summary>The piece, its cell and the hit.</summary>
    public struct InitArguments
    {
        public Chip chip;
        public Slot slot;
        public SlotDestroyParams? destroyParams;

        public readonly bool isFromRocket =>
            destroyParams is { isHitByBomb: true, bombType: ChipType.HorizontalRocket or ChipType.VerticalRocket };
    }

    /// <summary>How a destroyed piece disappears.</summary>
    public sealed class Settings : DestroyAnimationSettings
    {
        /// <summary>Whether the view also plays its own animation.</summary>
        public bool useChipAnimation { get; set; }
        public float lightIntensity { get; set; } = 0.6f;
        public float brightness { get; set; } = 1;

        /// <summary>
        /// Whether pieces hit by a rocket use <see cref="Match3Settings.destroyActionSettingsRocket"/> instead.
        /// </summary>
        public bool useRocketDestroySettings { get; set; }
    }
}
