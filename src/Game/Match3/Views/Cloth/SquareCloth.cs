using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxCloth;

/// <summary>
/// A rectangle of cloth: a grid of points, row by row from the lower left, woven with springs. Woven anew, it uses its
/// threads again.
/// </summary>
public sealed class SquareCloth
{
    public readonly PointWorld pointWorld = new();
    private readonly Threads<PointMass> points = new();
    private readonly Threads<SpringLink> springs = new();
    private readonly Threads<PointPositionConstraint> positionConstraints = new();

    /// <summary>The points lie relative to this object's local position.</summary>
    public SceneObject? localPositionTransform;

    /// <summary>The points lie in the world.</summary>
    public bool isWorldPosition;

    /// <summary>How much the stiffness varies from spring to spring.</summary>
    public float stiffnessRandom;
    public int rowCount;
    public int columnCount;
    public float damping = 0.5f;
    public float stiffness = 0.5f;

    public void Init(int columnCount, int rowCount, Vector3 size, float damping, float stiffness, Vector3 globalOffset)
    {
        this.rowCount = rowCount;
        this.columnCount = columnCount;
        this.damping = damping;
        this.stiffness = stiffness;
        pointWorld.Clear();
        points.Unravel();
        springs.Unravel();
        positionConstraints.Unravel();
        AddPoints(size, globalOffset);
        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                AddSprings(column, row);
            }
        }

        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                AddPositionConstraints(column, row);
            }
        }
    }

    public int GetPointIndex(int column, int row) => column + (row * (columnCount + 1));

    private void AddPoints(Vector3 size, Vector3 globalOffset)
    {
        Vector3 corner = globalOffset - new Vector3(size.X / 2, size.Y / 2, 0);
        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                PointMass point = points.Next();
                point.dampingFactor = damping;
                point.SetRestingPostion(
                    corner + new Vector3(size.X / columnCount * column, size.Y / rowCount * row, 0)
                );
                pointWorld.AddPoint(point);
            }
        }
    }

    private void AddSprings(int column, int row)
    {
        bool hasRight = column < columnCount;
        if (hasRight)
        {
            AddSpring(column, row, column + 1, row);
        }

        if (row < rowCount)
        {
            AddSpring(column, row, column, row + 1);
            if (hasRight)
            {
                AddSpring(column, row, column + 1, row + 1);
            }

            if (column > 0)
            {
                AddSpring(column, row, column - 1, row + 1);
            }
        }

        if (column < columnCount - 1)
        {
            AddSpring(column, row, column + 2, row);
        }

        if (row < rowCount - 1)
        {
            AddSpring(column, row, column, row + 2);
        }
    }

    private void AddPositionConstraints(int column, int row)
    {
        bool hasRight = column < columnCount;
        if (hasRight)
        {
            AddPositionConstraint(column, row, column + 1, row, PointPositionConstraint.Direction.X);
        }

        if (row < rowCount)
        {
            AddPositionConstraint(column, row, column, row + 1, PointPositionConstraint.Direction.Y);
            if (hasRight)
            {
                AddPositionConstraint(column, row, column + 1, row + 1, PointPositionConstraint.Direction.XY);
            }
        }

        if (row > 0 && hasRight)
        {
            AddPositionConstraint(column, row, column + 1, row - 1, PointPositionConstraint.Direction.XY);
        }
    }

    private void AddSpring(int column, int row, int otherColumn, int otherRow)
    {
        SpringLink spring = springs.Next();
        spring.InitWithPointsAtRest(
            pointWorld.GetPoint(GetPointIndex(column, row)),
            pointWorld.GetPoint(GetPointIndex(otherColumn, otherRow)),
            stiffness + (stiffness * AnimRandom.Range(-stiffnessRandom, stiffnessRandom))
        );
        pointWorld.AddConstraint(spring);
    }

    private void AddPositionConstraint(
        int column,
        int row,
        int constrainedColumn,
        int constrainedRow,
        PointPositionConstraint.Direction direction
    )
    {
        PointPositionConstraint constraint = positionConstraints.Next();
        constraint.Init(
            pointWorld.GetPoint(GetPointIndex(constrainedColumn, constrainedRow)),
            pointWorld.GetPoint(GetPointIndex(column, row)),
            direction
        );
        pointWorld.AddConstraint(constraint);
    }

    /// <summary>Parts of a cloth, from the first use on.</summary>
    private sealed class Threads<T>
        where T : new()
    {
        private readonly List<T> made = [];
        private int used;

        public void Unravel() => used = 0;

        public T Next()
        {
            if (used == made.Count)
            {
                made.Add(new T());
            }

            return made[used++];
        }
    }
}
