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

        /// <summary>The camera's distance from the centre, as a negative number.</summary>
        public float cameraDistance { get; init; }

        /// <summary>How low and how high the player can turn the camera, in degrees.</summary>
        public VxMath.FloatRange verticalAngleRange { get; init; }

        /// <summary>The vertical opening angle.</summary>
        public float fov { get; init; } = 33;

        public float startVerticalAngle { get; init; }

        public float startHorizontalAngle { get; init; }

        /// <summary>Degrees for each pixel of a drag.</summary>
        public float horizontalAngleSpeed { get; init; }

        public float verticalAngleSpeed { get; init; }

        /// <summary>
        /// Whether the camera circles <see cref="rotationCenter"/>. Otherwise it circles the object of the
        /// <see cref="CarCamera"/>.
        /// </summary>
        public bool enableRotationCenter { get; init; }

        public Vector3 rotationCenter { get; init; }

        /// <summary>Whether the camera turns to the start angles while it glides into this view.</summary>
        public bool changeAnglesAtStart { get; init; }

        /// <summary>The object that the view was made from.</summary>
        internal SceneObject? originalTransform { get; init; }

        internal State StartAngles => new(startHorizontalAngle, startVerticalAngle);

        public Vector3 RotationCenter(SceneObject parentTransform) =>
            enableRotationCenter ? rotationCenter : parentTransform.WorldPosition;
    }

    /// <summary>How long the camera turns after a flick. Speeds are in pixels per step.</summary>
    public sealed class InertiaSettings
    {
        public float maxVelocity { get; init; } = 8;

        /// <summary>The share of the speed that is lost per second.</summary>
        public float dragSpeed { get; init; } = 1;

        /// <summary>The camera stops below this speed.</summary>
        public float minInertia { get; init; } = 1;

        /// <summary>How much the finger's last movement counts compared to those before, from 0 to 1.</summary>
        public float affinityToNew { get; init; } = 0.5f;
    }

    /// <summary>The glide from one view to another.</summary>
    public sealed class BlendSettings
    {
        /// <summary>The duration in seconds.</summary>
        public float blendDuration { get; init; }

        public Curve? blendCurve { get; init; }
    }
}
