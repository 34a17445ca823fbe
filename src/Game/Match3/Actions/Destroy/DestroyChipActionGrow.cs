namespace VxMatch3;

/// <summary>Animates how a bomb or a disco ball grows and fades when it goes off.</summary>
public sealed class DestroyChipActionGrow : DestroyAnimationAction
{
    private Settings settings => slot.game.settings.destroyActionGrowSettings;

    protected override DestroyAnimationSettings animationSettings => settings;

    public void Init(Chip chip, Slot slot)
    {
        base.Init(chip, slot);
        slot.light?.AddLight(settings.lightIntensity);
        view?.SetSortingLayer(settings.sortingLayer);
    }

    /// <summary>How the powerup grows and fades.</summary>
    public sealed class Settings : DestroyAnimationSettings
    {
        public Settings()
        {
            toScale = 0; // The game's settings replace this by 1.5.
            toAlpha = 0;
        }

        public SpriteSortingSettings sortingLayer { get; set; } = new();
        public float lightIntensity { get; set; } = 0.6f;
    }
}
