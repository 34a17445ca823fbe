namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>Names the tuning of pieces that make way for a line; it moves none itself.</summary>
    public sealed class MoveFromLineAffector : AffectorBase
    {
        /// <summary>How pieces make way for a line.</summary>
        public class Settings : DisplacementSettings
        {
            public Settings() => orthoScaleInfluence = 0.25f;

            /// <summary>Pieces nearer to the line than this step aside.</summary>
            public float affectedOrtho { get; set; } = 1;
        }
    }
}
