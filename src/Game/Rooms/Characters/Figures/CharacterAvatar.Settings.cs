using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class CharacterAvatar
{
    /// <summary>How all figures move.</summary>
    public sealed record Settings
    {
        public float popInDuration { get; init; }

        public Curve? popInCurve { get; init; }

        /// <summary>The clip for when no gesture is made.</summary>
        public string idleState { get; init; } = "idle";

        /// <summary>Seconds from one gesture into the next.</summary>
        public float gestureFadeDuration { get; init; }

        /// <summary>How far a head turns up or down.</summary>
        public float maxHeadAngleDeg { get; init; } = 30;

        public float maxHorizontalHeadAngleDeg { get; init; } = 30;

        /// <summary>The width of the spot under a figure, and where it lies from the feet, in metres.</summary>
        public float shadowSize { get; init; }

        public Vector3 shadowOffset { get; init; }

        /// <summary>The height in the world at which that spot stays.</summary>
        public float shadowy { get; init; } = 0.001f;
    }
}
