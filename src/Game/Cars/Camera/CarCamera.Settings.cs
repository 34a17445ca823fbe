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

        /// <summary>The distance from the point that the camera circles, as a negative number.</summary>
        public float cameraDistance { get; init; }

        /// <summary>How steeply the player can make the camera look down, in degrees.</summary>
        public VxMath.FloatRange verticalAngleRange { get; init; }

        /// <summary>The vertical angle of view in degrees.</summary>
        public float fov { get; init; } = 33;

        public float startVerticalAngle { get; init; }

        public float startHorizontalAngle { get; init; }

        /// <summary>Degrees per pixel of a drag.</summary>
        public float horizontalAngleSpeed { get; init; }

        public float verticalAngleSpeed { get; init; }

        /// <summary>Whether the camera circles <see cref="rotationCenter"/> instead of its own parent object.</summary>
        public bool enableRotationCenter { get; init; }

        public Vector3 rotationCenter { get; init; }

        /// <summary>Whether the camera turns to the start angles when it moves into this view.</summary>
        public bool changeAnglesAtStart { get; init; }

        /// <summary>The object that defines this view.</summary>
        internal SceneObject? originalTransform { get; init; }

        internal State StartAngles => new(startHorizontalAngle, startVerticalAngle);

        public Vector3 RotationCenter(SceneObject parentTransform) =>
            enableRotationCenter ? rotationCenter : parentTransform.WorldPosition;
    }

    /// <summary>How the camera slows down after a flick. Speeds are in pixels per step.</summary>
    public sealed class InertiaSettings
    {
        public float maxVelocity { get; init; } = 8;

        /// <summary>In each step, the camera loses 1/60 of its speed, multiplied by this.</summary>
        public float dragSpeed { get; init; } = 1;

        /// <summary>The camera stops below this speed.</summary>
        public float minInertia { get; init; } = 1;

        /// <summary>The weight of the last movement in the average speed of a drag, from 0 to 1.</summary>
        public float affinityToNew { get; init; } = 0.5f;
    }

    /// <summary>How the camera moves from one view to another. Durations are in seconds.</summary>
    public sealed class BlendSettings
    {
        public float blendDuration { get; init; }

        public Curve? blendCurve { get; init; }
    }
}
