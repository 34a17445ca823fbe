namespace VxMatch3;

public partial class CrossExplosionAction
{
    /// <summary>Where the blast begins, and how far it reaches.</summary>
    public sealed class Parameters
    {
        /// <summary>The length of each arm.</summary>
        public int radius { get; set; } = 1;
        public IntVector2 startPosition { get; set; }
        public required Match3Game game { get; set; }
        public Chip? bombChip { get; set; }
        public bool isHavingCarpet { get; set; }

        /// <summary>Whether hit pieces fly away as from an explosion.</summary>
        public bool explode { get; set; }
    }

    /// <summary>The pace, light and shock wave of the blast.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds between two circles.</summary>
        public float delay { get; set; } = 0.1f;

        /// <summary>Light of a cell, from the centre outwards.</summary>
        public FloatRange lightIntensityRange { get; set; } = new(1.5f, 1);
        public float maxLightDistance { get; set; } = 3;

        /// <summary>Seconds that the cells stay locked after the last circle.</summary>
        public float lockReleaseDelay { get; set; }
        public float shockWaveOffset { get; set; } = 0.05f;
    }
}
