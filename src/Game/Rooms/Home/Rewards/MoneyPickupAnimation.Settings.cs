using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class MoneyPickupAnimation
{
    /// <summary>How the bundles pop in, bob and fly; times are in seconds.</summary>
    public sealed class Settings
    {
        public float inAnimationDuration { get; set; } = 1;

        /// <summary>Shared out over the bundles, as is <see cref="totalDelayForIndexes"/> for their flight.</summary>
        public float totalDelayForInAnimationIndexes { get; set; } = 0.5f;
        public Curve? inScaleCurve { get; set; }
        public float travelDuration { get; set; } = 0.75f;
        public float totalDelayForIndexes { get; set; } = 1;
        public Curve? travelCurve { get; set; }
        public float travelEndScale { get; set; }
        public Curve? travelScaleCurve { get; set; }
        public float bobDuration { get; set; } = 1;
        public float bobScale { get; set; } = 1.1f;
        public Curve? bobCurve { get; set; }
        public int numberOfCoins { get; set; } = 10;

        /// <summary>What the first win of a stage brings.</summary>
        public int numberOfStars { get; set; } = 10;
    }
}
