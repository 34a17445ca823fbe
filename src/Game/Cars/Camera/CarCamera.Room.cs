using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <content>Keeping the car in sight, whatever the window's shape and whatever lies over its foot.</content>
public sealed partial class CarCamera
{
    /// <summary>Views are framed for a window of this shape; a narrower one gets a wider angle.</summary>
    private const float FramedAspect = 0.8f;

    /// <summary>How far a car reaches down from the middle of such a window, as a share of its height.</summary>
    private const float CarBelowMiddle = 0.3f;

    /// <summary>How far up, with all that stands on its roof.</summary>
    private const float CarAboveMiddle = 0.38f;

    private const float SecondsOfRising = 0.35f;

    /// <summary>By what share of the window's height the car stands higher than usual, or lower.</summary>
    private float lift;
    private (float From, float To, float Time) rising;

    /// <summary>Takes in more than the view says, as the exploded car needs.</summary>
    public float Widening { get; set; } = 1;

    /// <summary>The share of the window's height that a panel takes at its foot. The car rises out from behind it.</summary>
    public float CoveredShare { get; set; }

    /// <summary>The share that a banner takes at its top. The car sinks out from behind it.</summary>
    public float CoveredTopShare { get; set; }

    private float Narrowness => Math.Max(1, FramedAspect / camera.Aspect);

    private void UpdateLift()
    {
        float wanted =
            Math.Max(0, CoveredShare - 0.5f + (CarBelowMiddle / Narrowness))
            - Math.Max(0, CoveredTopShare - 0.5f + (CarAboveMiddle / Narrowness));
        if (wanted != rising.To)
        {
            rising = (lift, wanted, 0);
        }

        rising.Time = Math.Min(1, rising.Time + (Host.Current.Clock.Delta / SecondsOfRising));
        lift = float.Lerp(rising.From, rising.To, Curve.EaseOut.Evaluate(rising.Time));
    }

    /// <summary>The room is won partly by looking past the car's middle and partly by a wider angle, so that a tall roof stays in the window.</summary>
    private void FitIntoWindow(float fov)
    {
        float halfHeight =
            Widening * Narrowness * (1 + (1.5f * Math.Abs(lift))) * MathF.Tan(float.DegreesToRadians(fov) / 2);
        camera.FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(halfHeight));
        camera.Object.WorldRotation *= Quaternion.CreateFromAxisAngle(
            Vector3.UnitX,
            -MathF.Atan(1.5f * lift * halfHeight)
        );
    }
}
