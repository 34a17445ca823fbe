using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class ConveyorBeltBoardComponent
{
    /// <summary>Tuning of all conveyor belts.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds that a started belt waits before it moves.</summary>
        public float delayBeforeMove { get; set; }

        /// <summary>Seconds that a step to the next cell takes.</summary>
        public float duration { get; set; } = 1;

        /// <summary>Seconds of the way back to the start, multiplied by <see cref="Movement.durationScale"/>.</summary>
        public float pipeDuration { get; set; } = 1;
        public Curve? travelCurve { get; set; }
        public Curve? pipeTravelCurve { get; set; }

        /// <summary>Seconds that everything on the belt must have been at rest before the belt starts.</summary>
        public float minTimeNotMoveBeforeCanStartConveyor { get; set; } = 0.4f;
        public Color colorWhenActive { get; set; } = Color.White;
        public Color colorWhenMoved { get; set; } = Color.White;
        public float colorChangeSpeed { get; set; } = 5;

        /// <summary>
        /// Whether an open belt throws its last piece back to its first cell instead of sending it through pipes.
        /// </summary>
        public bool shouldJump { get; set; }

        /// <summary>How far the path of a thrown piece curves to the side, in board units.</summary>
        public float orthoDirectionUp { get; set; }
        public Vector3 jumpScale { get; set; }
        public SpriteSortingSettings? sortingSettings { get; set; }
        public Curve? jumpUpCurve { get; set; }
        public Curve? jumpDistanceCurve { get; set; }
    }
}
