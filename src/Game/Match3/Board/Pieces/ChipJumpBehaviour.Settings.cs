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

        /// <summary>Seconds of one jump; 0 for none to be seen.</summary>
        public float duration;
        public Curve? animationCurve;
        public float delay;

        /// <summary>Seconds by which each column jumps after the one before it: a wave over the board.</summary>
        public float delayPerX;
    }
}
