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

        /// <summary>The clip that plays when the figure makes no gesture.</summary>
        public string idleState { get; init; } = "idle";

        /// <summary>Seconds of the transition from one gesture to the next.</summary>
        public float gestureFadeDuration { get; init; }

        /// <summary>How far a head turns up or down.</summary>
        public float maxHeadAngleDeg { get; init; } = 30;

        public float maxHorizontalHeadAngleDeg { get; init; } = 30;

        /// <summary>The width of the shadow under a figure, in metres.</summary>
        public float shadowSize { get; init; }

        /// <summary>The place of the shadow relative to the feet, in metres.</summary>
        public Vector3 shadowOffset { get; init; }

        /// <summary>The height of the shadow in the world, which is the same for every figure.</summary>
        public float shadowy { get; init; } = 0.001f;
    }
}
