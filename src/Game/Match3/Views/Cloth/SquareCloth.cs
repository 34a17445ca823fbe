using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxCloth;

/// <summary>A rectangle of cloth: a grid of points that are joined by springs. Row 0 is at the bottom.</summary>
public sealed class SquareCloth
{
    public readonly PointWorld pointWorld = new();
    private readonly Pool<PointMass> pointPool = new();
    private readonly Pool<SpringLink> springPool = new();
    private readonly Pool<PointPositionConstraint> constraintPool = new();

    /// <summary>The origin of the points if <see cref="isWorldPosition"/> is false.</summary>
    public SceneObject? localPositionTransform;

    /// <summary>Whether the points have world positions.</summary>
    public bool isWorldPosition;

    /// <summary>How much the stiffness varies from spring to spring.</summary>
    public float stiffnessRandom;

    /// <summary>The rows of squares, not of points.</summary>
    public int rowCount;

    /// <summary>The columns of squares, not of points.</summary>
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
        pointPool.ReturnAll();
        springPool.ReturnAll();
        constraintPool.ReturnAll();
        AddPoints(size, globalOffset);
        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                AddSprings(column, row);
            }
        }

        // These constraints come last, because springs can fold the cloth.
        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                AddPositionConstraints(column, row);
            }
        }
    }

    public int GetPointIndex(int column, int row) => column + (row * (columnCount + 1));

    private PointMass PointAt(int column, int row) => pointWorld.GetPoint(GetPointIndex(column, row));

    private void AddPoints(Vector3 size, Vector3 center)
    {
        Vector3 lowerLeft = center - new Vector3(size.X / 2, size.Y / 2, 0);
        for (int row = 0; row <= rowCount; row++)
        {
            for (int column = 0; column <= columnCount; column++)
            {
                Vector3 offset = new(size.X / columnCount * column, size.Y / rowCount * row, 0);
                PointMass point = pointPool.Get();
                point.dampingFactor = damping;
                point.SetRestingPostion(lowerLeft + offset);
                pointWorld.AddPoint(point);
            }
        }
    }

    /// <summary>
    /// Joins a point to later points of the grid: its neighbours, and the points two steps to the right and above.
    /// </summary>
    private void AddSprings(int column, int row)
    {
        bool hasRightNeighbour = column < columnCount;
        if (hasRightNeighbour)
        {
            AddSpring(column, row, column + 1, row);
        }

        bool hasUpperNeighbour = row < rowCount;
        if (hasUpperNeighbour)
        {
            AddSpring(column, row, column, row + 1);
            if (hasRightNeighbour)
            {
                AddSpring(column, row, column + 1, row + 1);
            }

            if (column > 0)
            {
                AddSpring(column, row, column - 1, row + 1);
            }
        }

        if (column + 2 <= columnCount)
        {
            AddSpring(column, row, column + 2, row);
        }

        if (row + 2 <= rowCount)
        {
            AddSpring(column, row, column, row + 2);
        }
    }

    /// <summary>
    /// Stops the upper neighbour and the three right neighbours of a point from moving past it.
    /// </summary>
    private void AddPositionConstraints(int column, int row)
    {
        bool hasRightNeighbour = column < columnCount;
        if (hasRightNeighbour)
        {
            AddPositionConstraint(column, row, column + 1, row, PointPositionConstraint.Direction.X);
        }

        bool hasUpperNeighbour = row < rowCount;
        if (hasUpperNeighbour)
        {
            AddPositionConstraint(column, row, column, row + 1, PointPositionConstraint.Direction.Y);
            if (hasRightNeighbour)
            {
                AddPositionConstraint(column, row, column + 1, row + 1, PointPositionConstraint.Direction.XY);
            }
        }

        bool hasLowerNeighbour = row > 0;
        if (hasLowerNeighbour && hasRightNeighbour)
        {
            AddPositionConstraint(column, row, column + 1, row - 1, PointPositionConstraint.Direction.XY);
        }
    }

    private void AddSpring(int column, int row, int otherColumn, int otherRow)
    {
        SpringLink spring = springPool.Get();
        float difference = stiffness * AnimRandom.Range(-stiffnessRandom, stiffnessRandom);
        spring.InitWithPointsAtRest(
            PointAt(column, row),
            PointAt(otherColumn, otherRow),
            stiffness: stiffness + difference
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
        PointPositionConstraint constraint = constraintPool.Get();
        constraint.Init(
            point: PointAt(constrainedColumn, constrainedRow),
            pointToConstrainBy: PointAt(column, row),
            direction
        );
        pointWorld.AddConstraint(constraint);
    }

    /// <summary>Objects that each <see cref="Init"/> uses again.</summary>
    private sealed class Pool<T>
        where T : new()
    {
        private readonly List<T> objects = [];
        private int usedCount;

        public T Get()
        {
            if (usedCount == objects.Count)
            {
                objects.Add(new T());
            }

            return objects[usedCount++];
        }

        public void ReturnAll() => usedCount = 0;
    }
}
