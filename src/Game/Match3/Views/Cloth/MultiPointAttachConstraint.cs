using System.Numerics;

namespace VxCloth;

/// <summary>Pins points to a centre that moves.</summary>
public sealed class MultiPointAttachConstraint : Constraint
{
    private readonly List<PointPosition> points = [];

    public Vector3 centralPosition;

    public void Init(Vector3 centralPosition)
    {
        points.Clear();
        this.centralPosition = centralPosition;
    }

    /// <summary>Pins a point at its current offset from the centre.</summary>
    public void FixPoint(PointMass point) =>
        points.Add(new PointPosition(point, point.currentPosition - centralPosition));

    public override void Solve(PointWorld fieldWorld)
    {
        for (int i = 0; i < points.Count; i++)
        {
            points[i].point.SetRestingPostion(centralPosition + points[i].localPosition);
        }
    }

    /// <summary>A pinned point and its offset from the centre.</summary>
    public readonly record struct PointPosition(PointMass point, Vector3 localPosition);
}
