using Corvella.Engine;

namespace Corvella.Framework;

public sealed partial class TutorialHandController
{
    /// <summary>How the hand appears and moves. Times are in seconds.</summary>
    public sealed class Settings
    {
        public float scaleHandFrom { get; set; } = 2;

        public float scaleHandTo { get; set; } = 1;

        public float alphaHandFrom { get; set; }

        public float alphaHandTo { get; set; } = 1;

        public float scaleInDuration { get; set; } = 0.5f;

        public Curve? scaleInCurve { get; set; }

        public float delayAfterScale { get; set; }

        public float moveDuration { get; set; } = 2;

        public Curve? moveCurve { get; set; }

        public float waitOnDestination { get; set; }

        public float fromAlphaMove { get; set; } = 1;

        public float toAlphaMove { get; set; } = 1;
    }
}
