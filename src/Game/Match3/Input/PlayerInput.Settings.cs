using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class PlayerInput
{
    /// <summary>How the board reacts to the finger. Distances are in cells.</summary>
    public sealed class Settings
    {
        /// <summary>Whether a developer's press destroys the pressed piece.</summary>
        public bool tapToDestroy { get; set; }

        /// <summary>Whether the pieces near the finger lean and spring back.</summary>
        public bool enableBouncyMode { get; set; } = true;

        /// <summary>Whether pieces never lean, and previews stand still until the finger is lifted.</summary>
        public bool inputLineMode { get; set; }

        /// <summary>Whether pieces stop leaning when the gesture is over, even if the finger is still down.</summary>
        public bool switchImmediateIfPossible { get; set; }

        /// <summary>Has the same effect as <see cref="switchImmediateIfPossible"/>.</summary>
        public bool useMouse1ForBouncy { get; set; }

        /// <summary>Pieces lean only if they are nearer to the finger than this.</summary>
        public float maxDistance { get; set; } = 1;

        /// <summary>Longer drags count as drags of this length.</summary>
        public float maxDistanceCurrentPos { get; set; } = 1;

        /// <summary>Has no effect.</summary>
        public float maxDisplaceFwd { get; set; } = 1;

        /// <summary>How far pieces lean towards a resting finger.</summary>
        public float maxDisplaceBck { get; set; } = 1;

        /// <summary>How far a piece leans along the drag after the finger has passed it.</summary>
        public float velocityDisplaceFwd { get; set; }

        /// <summary>How far a piece leans along the drag before the finger reaches it.</summary>
        public float velocityDisplaceBck { get; set; }

        /// <summary>The largest lean along the drag.</summary>
        public float maxOffsetVelocity { get; set; } = 0.2f;

        /// <summary>Multiplies the lean along a drag that is too short for a swap.</summary>
        public float noDragFactor { get; set; } = 1;

        /// <summary>The scale of pieces at the finger.</summary>
        public Vector3 displaceScale { get; set; }

        /// <summary>How fast the lean follows the finger: its speed divided by the remaining distance.</summary>
        public float displacePull { get; set; } = 0.9f;

        /// <summary>How the lean towards a resting finger fades with distance.</summary>
        public Curve? displaceCurve { get; set; }

        /// <summary>How the lean along the drag fades with distance.</summary>
        public Curve? velocityDisplaceCurve { get; set; }

        /// <summary>How the scale fades to 1 with distance.</summary>
        public Curve? scaleCurve { get; set; }

        /// <summary>How strongly the springs pull pieces back.</summary>
        public float stiffness { get; set; } = 1;

        /// <summary>The part of its speed that a piece loses in each step.</summary>
        public float dampingFactor { get; set; } = 1;

        /// <summary>
        /// Whether previews of single rockets show no lightning. <see cref="useSimpleLineBolts"/> overrides this.
        /// </summary>
        public bool disableLightingInAffectors { get; set; }

        /// <summary>Whether previews of rockets show one bolt for each direction, not each cell.</summary>
        public bool useSimpleLineBolts { get; set; }

        /// <summary>Whether previews of bombs show no lightning and can end at once.</summary>
        public bool disableBombLighting { get; set; }
    }
}
