namespace VxMatch3;

public sealed partial class LightSlotComponent
{
    /// <summary>Tuning of all cell lights.</summary>
    public sealed class Settings
    {
        /// <summary>The summed intensity that shows as a fully opaque glow.</summary>
        public float maxIntensity { get; set; } = 2;

        /// <summary>The flare that <see cref="AddLight(float)"/> starts.</summary>
        public IntensityChange fadeOut { get; set; }
    }
}
