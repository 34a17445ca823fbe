using Corvella.Engine;

namespace Corvella.Cars;

public sealed partial class CarModelSubpart
{
    /// <summary>How the pieces of all cars come in and swing open. Durations are seconds.</summary>
    public sealed class Settings
    {
        /// <summary>Of a piece that grows in its place.</summary>
        public float inDuration { get; init; } = 1;

        public float fromScale { get; init; }

        public float toScale { get; init; } = 1;

        public Curve? scaleCurve { get; init; }

        /// <summary>Of a piece that moves in from its offset.</summary>
        public float moveDuration { get; init; }

        public Curve? moveCurve { get; init; }

        /// <summary>Of a door.</summary>
        public float openDuration { get; init; } = 1;
    }

    /// <summary>The jump of a piece whose look has changed, and that of the whole car.</summary>
    public sealed class BlinkSettings
    {
        public float inDuration { get; init; } = 1;

        /// <summary>How far a piece jumps, in metres.</summary>
        public float changeOffset { get; init; } = 0.1f;

        public Curve? moveCurve { get; init; }
    }
}
