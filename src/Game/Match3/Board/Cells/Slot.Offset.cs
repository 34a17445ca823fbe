using System.Numerics;

namespace VxMatch3;

/// <content>Where touches and blasts have pushed the contents of the cell; only the views read it.</content>
public sealed partial class Slot
{
    public PositionIntegrator positionIntegrator;
    public Vector3 prevOffsetPosition;
    public Vector3 offsetPosition;
    public Vector3 offsetScale = Vector3.One;

    /// <summary>Where the piece is on its way to the centre, or the centre itself.</summary>
    public Vector3 localPositionOfPiece =>
        chip?.GetComponentBehaviour<TransformBehaviour>()?.localPosition ?? localPositionOfCenter;

    /// <summary>What a touch has pushed away is back at its place at once.</summary>
    public void ResetOffsetPosition()
    {
        offsetPosition = prevOffsetPosition = Vector3.Zero;
        positionIntegrator.SetPosition(Vector3.Zero);
    }

    /// <summary>Draws the contents a share of the way to an offset, and holds the spring there.</summary>
    public void EaseOffsetTowards(Vector3 target, float share)
    {
        offsetPosition = prevOffsetPosition = Vector3.Lerp(prevOffsetPosition, target, Math.Clamp(share, 0, 1));
        positionIntegrator.SetPosition(offsetPosition);
    }

    /// <summary>Nothing holds the contents any more: the spring carries them back.</summary>
    public void LeaveToSpring()
    {
        prevOffsetPosition = Vector3.Zero;
        offsetScale = Vector3.One;
        positionIntegrator.ResetAcceleration();
    }
}
