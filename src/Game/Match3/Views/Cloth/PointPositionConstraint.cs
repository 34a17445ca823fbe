using System.Numerics;

namespace VxCloth;

/// <summary>Stops a cloth from folding over: a point stays on the same side of its neighbour.</summary>
public sealed class PointPositionConstraint : Constraint
{
    private const float MinCorrectionSquared = 1e-10f;

    public PointMass point = null!;
    public PointMass pointToConstrainBy = null!;
    public float minDistance = 0.1f;
    public int initialXSign;
    public int initialYSign;
    public Direction constrainDirection;

    public void Init(PointMass point, PointMass pointToConstrainBy, Direction constrainDirection)
    {
        this.point = point;
        this.pointToConstrainBy = pointToConstrainBy;
        this.constrainDirection = constrainDirection;
        initialXSign = point.currentPosition.X >= pointToConstrainBy.currentPosition.X ? 1 : -1;
        initialYSign = point.currentPosition.Y >= pointToConstrainBy.currentPosition.Y ? 1 : -1;
    }

    public override void Solve(PointWorld fieldWorld)
    {
        Vector3 current = point.currentPosition;
        Vector3 reference = pointToConstrainBy.currentPosition;
        Vector3 corrected = current;
        if (constrainDirection is Direction.X or Direction.XY)
        {
            corrected.X = KeepApart(current.X, reference.X, initialXSign);
        }

        if (constrainDirection is Direction.Y or Direction.XY)
        {
            corrected.Y = KeepApart(current.Y, reference.Y, initialYSign);
        }

        bool isCorrected = Vector3.DistanceSquared(corrected, current) >= MinCorrectionSquared;
        if (isCorrected)
        {
            point.SetRestingPostion(corrected);
        }
    }

    private float KeepApart(float value, float reference, int sign) =>
        sign >= 0 ? Math.Max(value, reference + minDistance) : Math.Min(value, reference - minDistance);

    /// <summary>The axes along which the points are kept apart.</summary>
    public enum Direction
    {
        X = 0,
        Y = 1,
        XY = 2,
    }
}
