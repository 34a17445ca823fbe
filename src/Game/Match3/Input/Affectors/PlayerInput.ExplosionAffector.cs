namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Only a name for its settings: no piece makes way for a blast.</summary>
    public sealed class ExplosionAffector : AffectorBase
    {
        /// <summary>Nothing reads it: how far a bomb reaches is a rule of the board.</summary>
        public sealed class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.2f;

            public int radius { get; set; } = 2;
        }
    }
}
