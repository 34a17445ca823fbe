namespace VxMatch3;

public partial class ExplosionAction
{
    /// <summary>The bomb that goes off, where, and how far it reaches.</summary>
    public struct ExplosionSettings
    {
        /// <summary>The bomb that goes off; null for an explosion without a bomb.</summary>
        public Chip? bombChip;

        /// <summary>The centre of the blast.</summary>
        public IntVector2 position;

        /// <summary>The number of rings, the centre included.</summary>
        public int radius;

        /// <summary>Whether the blast spreads carpet even if none of its cells has any.</summary>
        public bool isHavingCarpet;

        /// <summary>The particles of a mix; null for those of a plain bomb.</summary>
        public Match3Particles.PositionType? effect;

        /// <summary>Whether only the area of a plain bomb is hit instead of the full square.</summary>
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

        /// <summary>How far the cells just outside the blast are pushed.</summary>
        public float shockWaveOffset { get; set; } = 0.02f;

        /// <summary>How far the cells in the next ring are pushed.</summary>
        public float shockWaveOffsetR1 { get; set; } = 0.01f;

        /// <summary>Whether the rings after the second use <see cref="secondaryDelay"/>.</summary>
        public bool useSecondaryDelay { get; set; }
        public float secondaryDelay { get; set; }
        public bool useCameraShake { get; set; }
    }
}
