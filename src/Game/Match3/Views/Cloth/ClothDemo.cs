using System.Numerics;
using Corvella.Engine;
using VxCloth;

namespace VxMatch3;

/// <summary>Makes a piece soft: its cloth hangs on the piece's view, lags behind it, swings and settles.</summary>
public sealed partial class ClothDemo : Component
{
    /// <summary>The cloths of pieces that are gone: a cloth has hundreds of parts, and pieces come and go all the time.</summary>
    private static readonly HostSlot<Stack<SquareCloth>> SpareCloths = new(static () => new Stack<SquareCloth>());

    private readonly SquareCloth cloth = SpareCloths.Value!.TryPop(out SquareCloth? spare) ? spare : new SquareCloth();
    private readonly MultiPointAttachConstraint positionConstraint = new();
    private double lastMoveTime = -100;

    /// <summary>Follows the local position of <see cref="localPositionTarget"/> instead of the anchor's place in the world.</summary>
    public bool useLocalPosition { get; init; }
    public SceneObject? localPositionTarget { get; init; }

    /// <summary>What the cloth hangs on; without it, it falls.</summary>
    public SceneObject? centralTarget { get; init; }

    /// <summary>Drags the cloth along when the anchor gets too far ahead of it.</summary>
    public bool useMaxDifferenceMagnitude { get; init; }
    public float maxDifferenceMagnitudeLocal { get; init; } = 0.25f;
    public float boardScale { get; set; } = 1;

    /// <summary>Saves the work for a cloth whose anchor has rested for a while.</summary>
    public bool sleepAfterTime { get; init; }
    public float maxTimeBeforeSleep { get; init; } = 4;
    public float minMoveDistance { get; init; } = 0.001f;
    public bool isSleeping { get; private set; }

    public AttachPos attachPos { get; init; } = AttachPos.Bottom;
    public float stiffnessRandom { get; init; } = 0.05f;
    public int constraintRelaxationSteps { get; init; } = 1;
    public required SquareClothRenderer clothRenderer { get; init; }
    public Vector3 size { get; init; } = new(1, 1, 0);
    public Vector3 gravity { get; init; } = new(0, -9.81f, 0);
    public float damping { get; init; } = 0.5f;
    public float stiffness { get; init; } = 0.5f;
    public int rowCount { get; init; } = 4;
    public int columnCount { get; init; } = 4;

    /// <summary>The point that <see cref="MoveBy"/> pushes, as parts of the height and the width.</summary>
    public float row { get; set; }
    public float column { get; set; }

    /// <summary>The cloth moves as one with its anchor.</summary>
    public bool directlyFollow { get; set; }

    public float maxDifferenceMagnitude => maxDifferenceMagnitudeLocal * boardScale;

    public Vector3 centralTargetPosition =>
        useLocalPosition
            ? localPositionTarget?.LocalPosition ?? Vector3.Zero
            : centralTarget?.WorldPosition ?? Vector3.Zero;

    /// <summary>Weaves the cloth anew around its anchor, at rest.</summary>
    public void Init()
    {
        cloth.isWorldPosition = !useLocalPosition;
        cloth.localPositionTransform = useLocalPosition ? localPositionTarget : null;
        cloth.stiffnessRandom = stiffnessRandom;
        cloth.Init(columnCount, rowCount, size, damping, stiffness, centralTargetPosition);
        cloth.pointWorld.SetGravity(gravity);
        if (centralTarget is not null)
        {
            positionConstraint.Init(centralTargetPosition);
            FixPoints();
            cloth.pointWorld.Prepend(positionConstraint);
        }

        isSleeping = false;
        lastMoveTime = Host.Current.Clock.Time;
        clothRenderer.SetCloth(cloth);
        clothRenderer.DoUpdateMesh();
    }

    protected override void Start() => Init();

    protected override void LateUpdate()
    {
        // Swinging is most of what a step of the board costs, and it changes nothing but the picture.
        if (!Host.Current.HasPictures)
        {
            return;
        }

        Vector3 target = centralTargetPosition;
        Vector3 delta = (target - positionConstraint.centralPosition) with { Z = 0 };
        if (sleepAfterTime && IsAsleep(delta))
        {
            return;
        }

        if (directlyFollow)
        {
            MoveAtRest(delta);
        }
        else if (useMaxDifferenceMagnitude)
        {
            DragAlong(delta);
        }

        if (centralTarget is not null)
        {
            positionConstraint.centralPosition = target;
        }

        cloth.pointWorld.SetGravity(gravity);
        cloth.pointWorld.constraintRelaxationSteps = Math.Max(1, constraintRelaxationSteps);
        cloth.pointWorld.Step(Host.Current.Clock.Delta);
        clothRenderer.DoUpdateMesh();
    }

    protected override void OnDestroy() => SpareCloths.Value!.Push(cloth);

    private void FixPoints()
    {
        int middleColumn = columnCount / 2;
        int middleRow = rowCount / 2;
        switch (attachPos)
        {
            case AttachPos.Bottom:
                FixPoints(0, columnCount, 0, 0);
                break;
            case AttachPos.Center:
                FixPoints(middleColumn, middleColumn + (columnCount % 2), middleRow, middleRow + (rowCount % 2));
                break;
            case AttachPos.BottomCenter:
                FixPoints(middleColumn, middleColumn + (columnCount % 2), 0, 0);
                break;
            case AttachPos.Top:
                FixPoints(0, 0, rowCount, rowCount);
                FixPoints(columnCount, columnCount, rowCount, rowCount);
                break;
            case AttachPos.WholeCenter:
                FixPoints(0, columnCount, middleRow, middleRow + (rowCount % 2));
                break;
        }
    }

    private void FixPoints(int firstColumn, int lastColumn, int firstRow, int lastRow)
    {
        for (int column = firstColumn; column <= lastColumn; column++)
        {
            for (int row = firstRow; row <= lastRow; row++)
            {
                positionConstraint.FixPoint(cloth.pointWorld.GetPoint(cloth.GetPointIndex(column, row)));
            }
        }
    }

    private bool IsAsleep(Vector3 delta)
    {
        double now = Host.Current.Clock.Time;
        if (MathF.Abs(delta.X) > minMoveDistance || MathF.Abs(delta.Y) > minMoveDistance)
        {
            lastMoveTime = now;
        }

        isSleeping = now - lastMoveTime > maxTimeBeforeSleep;
        return isSleeping;
    }

    private void MoveAtRest(Vector3 delta)
    {
        List<PointMass> points = cloth.pointWorld.Points;
        for (int i = 0; i < points.Count; i++)
        {
            points[i].SetRestingPostion(points[i].currentPosition + delta);
        }
    }

    /// <summary>Moves the cloth after an anchor that is too far ahead; its speed stays.</summary>
    private void DragAlong(Vector3 delta)
    {
        float distance = delta.Length();
        if (distance <= maxDifferenceMagnitude || distance <= 1e-5f)
        {
            return;
        }

        Vector3 shift = delta / distance * (distance - maxDifferenceMagnitude);
        List<PointMass> points = cloth.pointWorld.Points;
        for (int i = 0; i < points.Count; i++)
        {
            points[i].currentPosition += shift;
            points[i].previosPosition += shift;
        }
    }

    /// <summary>The points that are pinned to the anchor.</summary>
    public enum AttachPos
    {
        Bottom = 0,
        Center = 1,
        BottomCenter = 2,
        Top = 3,
        WholeCenter = 4,
    }
}
