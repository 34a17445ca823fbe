using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>How the board reacts to the finger; distances are in cells.</summary>
    public sealed class Settings
    {
        /// <summary>Whether a press destroys the piece under it; for developers only.</summary>
        public bool tapToDestroy { get; set; }

        /// <summary>Whether the pieces near the finger lean and spring back.</summary>
        public bool enableBouncyMode { get; set; } = true;

        /// <summary>Whether pieces never lean, and previews stand still until the finger is lifted.</summary>
        public bool inputLineMode { get; set; }

        /// <summary>Whether pieces stop leaning when the gesture is over, even if the finger is still down.</summary>
        public bool switchImmediateIfPossible { get; set; }

        /// <summary>Has the same effect as <see cref="switchImmediateIfPossible"/>.</summary>
        public bool useMouse1ForBouncy { get; set; }

        /// <summary>The distance from the finger up to which pieces lean.</summary>
        public float maxDistance { get; set; } = 1;

        /// <summary>The longest drag that still makes a difference for the lean.</summary>
        public float maxDistanceCurrentPos { get; set; } = 1;

        /// <summary>The lean of cells in front of a resting finger.</summary>
        public float maxDisplaceFwd { get; set; } = 1;

        /// <summary>The lean of cells behind a resting finger.</summary>
        public float maxDisplaceBck { get; set; } = 1;

        /// <summary>The push of cells in front of a drag.</summary>
        public float velocityDisplaceFwd { get; set; }

        /// <summary>The push of cells behind a drag.</summary>
        public float velocityDisplaceBck { get; set; }

        /// <summary>The largest push.</summary>
        public float maxOffsetVelocity { get; set; } = 0.2f;

        /// <summary>The share of the push while the drag is too short for a swap.</summary>
        public float noDragFactor { get; set; } = 1;

        /// <summary>The scale of a cell under the finger, across the drag.</summary>
        public Vector3 displaceScale { get; set; }

        /// <summary>How fast the lean follows the finger: the share of the remaining way, per second.</summary>
        public float displacePull { get; set; } = 0.9f;

        /// <summary>How the lean fades with the distance from the finger.</summary>
        public Curve? displaceCurve { get; set; }

        /// <summary>How the push fades with the distance from the finger.</summary>
        public Curve? velocityDisplaceCurve { get; set; }

        /// <summary>How the scale fades with the distance from the finger.</summary>
        public Curve? scaleCurve { get; set; }

        /// <summary>The pull of a piece towards its place.</summary>
        public float stiffness { get; set; } = 1;

        /// <summary>The share of a piece's speed that each step takes; 1 keeps none.</summary>
        public float dampingFactor { get; set; } = 1;

        /// <summary>Whether previews of rockets show no lightning.</summary>
        public bool disableLightingInAffectors { get; set; }

        /// <summary>
        /// Whether previews of rockets show one bolt for each direction instead of one for each cell.
        /// </summary>
        public bool useSimpleLineBolts { get; set; }

        /// <summary>Whether previews of bombs show no lightning and have no shortest time.</summary>
        public bool disableBombLighting { get; set; }
    }
}
