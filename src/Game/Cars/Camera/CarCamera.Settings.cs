using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

public sealed partial class CarCamera
{
    /// <summary>A view of the car.</summary>
    public sealed record Settings
    {
        public string settingsName { get; init; } = "";

        /// <summary>Along the direction of the look from the centre, so below 0.</summary>
        public float cameraDistance { get; init; }

        /// <summary>How low and how high a finger can take the camera.</summary>
        public VxMath.FloatRange verticalAngleRange { get; init; }

        /// <summary>The upright opening angle.</summary>
        public float fov { get; init; } = 33;

        public float startVerticalAngle { get; init; }

        public float startHorizontalAngle { get; init; }

        /// <summary>Degrees for each pixel of a drag.</summary>
        public float horizontalAngleSpeed { get; init; }

        public float verticalAngleSpeed { get; init; }

        /// <summary>Without it the camera circles its own rig.</summary>
        public bool enableRotationCenter { get; init; }

        public Vector3 rotationCenter { get; init; }

        /// <summary>Gliding into this view also goes round to its start angles.</summary>
        public bool changeAnglesAtStart { get; init; }

        /// <summary>The marker that it was made from.</summary>
        internal SceneObject? originalTransform { get; init; }

        internal State StartAngles => new(startHorizontalAngle, startVerticalAngle);

        public Vector3 RotationCenter(SceneObject parentTransform) =>
            enableRotationCenter ? rotationCenter : parentTransform.WorldPosition;
    }

    /// <summary>How a flick keeps the camera turning. Speeds are pixels a step.</summary>
    public sealed class InertiaSettings
    {
        public float maxVelocity { get; init; } = 8;

        /// <summary>The share of the speed that is lost, by the second.</summary>
        public float dragSpeed { get; init; } = 1;

        /// <summary>Below this it stands still.</summary>
        public float minInertia { get; init; } = 1;

        /// <summary>How much the finger's last step counts against those before.</summary>
        public float affinityToNew { get; init; } = 0.5f;
    }

    /// <summary>The glide from one view to another.</summary>
    public sealed class BlendSettings
    {
        /// <summary>Seconds.</summary>
        public float blendDuration { get; init; }

        public Curve? blendCurve { get; init; }
    }
}
