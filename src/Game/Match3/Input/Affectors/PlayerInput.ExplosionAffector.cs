namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Only a name for its settings: no piece makes way for a blast.</summary>
    public sealed class ExplosionAffector : AffectorBase
    {
        /// <summary>Nothing reads it: a bomb reaches as far as <see cref="Match3Game.BombReach"/> says.</summary>
        public sealed class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.2f;

            public int radius { get; set; } = 2;
        }
    }
}
