namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Names the tuning of pieces that make way for a blast; it moves none itself.</summary>
    public sealed class ExplosionAffector : AffectorBase
    {
        /// <summary>How pieces make way for a blast.</summary>
        public sealed class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.2f;

            public int radius { get; set; } = 2;
        }
    }
}
