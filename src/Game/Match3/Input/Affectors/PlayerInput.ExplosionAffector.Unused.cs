namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Only contains its <see cref="Settings"/>: no piece makes way for a blast.</summary>
    public sealed class ExplosionAffector : AffectorBase
    {
        /// <summary>How pieces would make way for a blast.</summary>
        public sealed class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.2f;

            /// <summary>Unused: the radius of a bomb is <see cref="Match3Game.BombReach"/>.</summary>
            public int radius { get; set; } = 2;
        }
    }
}
