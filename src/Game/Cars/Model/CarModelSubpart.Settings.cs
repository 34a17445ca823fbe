using Corvella.Engine;

namespace Corvella.Cars;

public sealed partial class CarModelSubpart
{
    /// <summary>How the pieces of all cars appear and swing open. Durations are in seconds.</summary>
    public sealed class Settings
    {
        /// <summary>The duration for a piece that grows in its place.</summary>
        public float inDuration { get; init; } = 1;

        public float fromScale { get; init; }

        public float toScale { get; init; } = 1;

        public Curve? scaleCurve { get; init; }

        /// <summary>The duration for a piece that moves in from its offset.</summary>
        public float moveDuration { get; init; }

        public Curve? moveCurve { get; init; }

        /// <summary>The duration for a door or lid that opens or shuts.</summary>
        public float openDuration { get; init; } = 1;
    }

    /// <summary>How a piece jumps when its look has changed, and how the whole car swells with a new part.</summary>
    public sealed class BlinkSettings
    {
        public float inDuration { get; init; } = 1;

        /// <summary>How far a piece jumps, in metres.</summary>
        public float changeOffset { get; init; } = 0.1f;

        public Curve? moveCurve { get; init; }
    }
}
