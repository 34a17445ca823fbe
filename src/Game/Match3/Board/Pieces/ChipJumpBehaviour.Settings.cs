using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class ChipJumpBehaviour
{
    /// <summary>How a pickup or powerup hops while it waits.</summary>
    public sealed class Settings
    {
        public Vector3 startOffset;

        /// <summary>Where the view is at the top of the jump.</summary>
        public Vector3 offset;
        public bool useStartScale;
        public Vector3 startScale = Vector3.One;

        /// <summary>The scale at the top of the jump.</summary>
        public Vector3 scale;

        /// <summary>Degrees at the top of the jump.</summary>
        public float rotationAngle;

        /// <summary>Seconds of one jump; 0 for no jumps.</summary>
        public float duration;
        public Curve? animationCurve;
        public float delay;

        /// <summary>How many seconds later each column jumps than the column to its left.</summary>
        public float delayPerX;
    }
}
