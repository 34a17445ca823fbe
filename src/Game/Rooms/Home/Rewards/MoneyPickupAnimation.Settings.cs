using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class MoneyPickupAnimation
{
    /// <summary>How the bundles appear, bob and fly. Times are in seconds.</summary>
    public sealed class Settings
    {
        public float inAnimationDuration { get; set; } = 1;

        /// <summary>Divided by the number of bundles, this is the delay from one entrance to the next.</summary>
        public float totalDelayForInAnimationIndexes { get; set; } = 0.5f;
        public Curve? inScaleCurve { get; set; }
        public float travelDuration { get; set; } = 0.75f;

        /// <summary>Divided by the number of bundles, this is the delay from one flight to the next.</summary>
        public float totalDelayForIndexes { get; set; } = 1;
        public Curve? travelCurve { get; set; }
        public float travelEndScale { get; set; }
        public Curve? travelScaleCurve { get; set; }
        public float bobDuration { get; set; } = 1;
        public float bobScale { get; set; } = 1.1f;
        public Curve? bobCurve { get; set; }
        public int numberOfCoins { get; set; } = 10;

        /// <summary>The stars for the first win of a stage.</summary>
        public int numberOfStars { get; set; } = 10;
    }
}
