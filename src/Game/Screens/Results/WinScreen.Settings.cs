namespace VxMatch3;

public sealed partial class WinScreen
{
    /// <summary>How the star and the coins fly to the counters; times in seconds.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds of the star's flight, and of all coins' flights together.</summary>
        public float starTravelDuration { get; set; } = 1;

        public float starRotationAngle { get; set; } = 760;

        public float starEndScale { get; set; }

        public float backgroundFadeOutDuration { get; set; } = 0.5f;

        public float coinTravelDuration { get; set; } = 0.75f;

        public float coinEndScale { get; set; }

        public int maxCoinsToAnimate { get; set; } = 100;
    }
}
