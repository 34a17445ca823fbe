using System.Numerics;

namespace VxCloth;

/// <summary>Keeps a point on its side of another one, so that the cloth can't fold over.</summary>
public sealed class PointPositionConstraint : Constraint
{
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
        if (constrainDirection != Direction.Y)
        {
            corrected.X = KeepApart(current.X, reference.X, initialXSign);
        }

        if (constrainDirection != Direction.X)
        {
            corrected.Y = KeepApart(current.Y, reference.Y, initialYSign);
        }

        if (Vector3.DistanceSquared(corrected, current) >= 1e-10f)
        {
            point.SetRestingPostion(corrected);
        }
    }

    private float KeepApart(float value, float reference, int side) =>
        side >= 0 ? Math.Max(value, reference + minDistance) : Math.Min(value, reference - minDistance);

    /// <summary>The axes along which the points are kept apart.</summary>
    public enum Direction
    {
        X = 0,
        Y = 1,
        XY = 2,
    }
}
