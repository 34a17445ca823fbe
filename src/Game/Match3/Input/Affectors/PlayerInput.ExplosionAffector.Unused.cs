namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Only contains its <see cref="Settings"/>: no piece makes way for a blast.</summary>
    public sealed class ExplosionAffector : AffectorBase
    {
        /// <summary>Unused: the reach of a bomb is <see cref="Match3Game.BombReach"/>.</summary>
        public sealed class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.2f;

            public int radius { get; set; } = 2;
        }
    }
}
