using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxCloth;

/// <summary>A rectangle of cloth: a grid of points, row by row from the lower left, joined by springs.</summary>
public sealed class SquareCloth
{
    public readonly PointWorld pointWorld = new();
    private readonly Reused<PointMass> points = new();
    private readonly Reused<SpringLink> springs = new();
    private readonly Reused<PointPositionConstraint> positionConstraints = new();

    /// <summary>
    /// The object whose local position is the cloth's origin, unless <see cref="isWorldPosition"/> is set.
    /// </summary>
    public SceneObject? localPositionTransform;

    /// <summary>Whether the points have world positions.</summary>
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
        points.TakeBack();
        springs.TakeBack();
        positionConstraints.TakeBack();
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

    /// <summary>
    /// Adds some of a point's springs; its neighbours add the others. In the end, springs join each point to its eight
    /// neighbours and to the points two steps away.
    /// </summary>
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

    /// <summary>Objects that are created once and used again by the next <see cref="Init"/>.</summary>
    private sealed class Reused<T>
        where T : new()
    {
        private readonly List<T> made = [];
        private int used;

        public void TakeBack() => used = 0;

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
