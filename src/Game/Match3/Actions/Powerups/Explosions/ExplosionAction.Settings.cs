namespace VxMatch3;

public partial class ExplosionAction
{
    /// <summary>The bomb that goes off, where, and how far it reaches.</summary>
    public struct ExplosionSettings
    {
        /// <summary>The bomb that goes off; none when an effect explodes without one.</summary>
        public Chip? bombChip;

        /// <summary>The centre.</summary>
        public IntVector2 position;

        /// <summary>The number of rings, the centre included.</summary>
        public int radius;
        public bool isHavingCarpet;

        /// <summary>The look of a mix, in place of a bomb's fireball.</summary>
        public Match3Particles.PositionType? effect;

        /// <summary>Hits the area of a plain bomb instead of the full square.</summary>
        public bool isUsingBombAreaOfEffect;
    }

    /// <summary>The pace, light and shock waves of a bomb's blast.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds between two rings.</summary>
        public float delay { get; set; } = 0.1f;

        /// <summary>Light of a cell, from the centre outwards.</summary>
        public FloatRange lightIntensityRange { get; set; } = new(1.5f, 1);
        public float lightDuration { get; set; } = 1;
        public float maxLightDistance { get; set; } = 3;

        /// <summary>Jolt of the cells just outside the blast.</summary>
        public float shockWaveOffset { get; set; } = 0.02f;

        /// <summary>Jolt of the cells one ring farther.</summary>
        public float shockWaveOffsetR1 { get; set; } = 0.01f;

        /// <summary>Rings after the second follow at <see cref="secondaryDelay"/>.</summary>
        public bool useSecondaryDelay { get; set; }
        public float secondaryDelay { get; set; }
        public bool useCameraShake { get; set; }
    }
}
