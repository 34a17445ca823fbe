namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Only contains its <see cref="Settings"/>.</summary>
    public sealed class MoveFromLineAffector : AffectorBase
    {
        /// <summary>How pieces make way for a line.</summary>
        public class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.25f;

            /// <summary>The distance from the line up to which pieces step aside.</summary>
            public float affectedOrtho { get; set; } = 1;
        }
    }
}
