using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>How the board answers the finger; distances are in cells.</summary>
    public sealed class Settings
    {
        /// <summary>For developers only: a press destroys the piece under it.</summary>
        public bool tapToDestroy { get; set; }

        /// <summary>The pieces near a held finger lean and spring back.</summary>
        public bool enableBouncyMode { get; set; } = true;

        /// <summary>The pieces only spring back and don't lean, and a preview waits until the finger lets go.</summary>
        public bool inputLineMode { get; set; }

        /// <summary>Pieces lean only during a gesture that hit a cell of use.</summary>
        public bool switchImmediateIfPossible { get; set; }

        /// <summary>The same; one of the two is enough.</summary>
        public bool useMouse1ForBouncy { get; set; }

        /// <summary>How far from the finger pieces still lean.</summary>
        public float maxDistance { get; set; } = 1;

        /// <summary>How far from the press the finger still counts.</summary>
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

        /// <summary>How fast the lean follows the finger, in shares a second.</summary>
        public float displacePull { get; set; } = 0.9f;

        /// <summary>How the lean, the push and the scale fade with the distance from the finger.</summary>
        public Curve? displaceCurve { get; set; }

        public Curve? velocityDisplaceCurve { get; set; }

        public Curve? scaleCurve { get; set; }

        /// <summary>The pull of a piece towards its place.</summary>
        public float stiffness { get; set; } = 1;

        /// <summary>The share of a piece's speed that each step takes; 1 keeps none.</summary>
        public float dampingFactor { get; set; } = 1;

        /// <summary>Previews of line powerups show no lightning.</summary>
        public bool disableLightingInAffectors { get; set; }

        /// <summary>Previews of line powerups show one bolt a side instead of one a cell.</summary>
        public bool useSimpleLineBolts { get; set; }

        /// <summary>Previews of bombs show no lightning and need no time.</summary>
        public bool disableBombLighting { get; set; }
    }
}
