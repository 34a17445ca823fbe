using System.Collections.Immutable;
using System.Numerics;

namespace VxMatch3;

/// <summary>
/// A position on the board (x to the right, y upwards), the size of a board, or the offset between two cells.
/// </summary>
public readonly record struct IntVector2(int x, int y)
{
    public static readonly ImmutableArray<IntVector2> upDownLeftRight = [up, down, left, right];
    public static readonly ImmutableArray<IntVector2> upDown = [up, down];
    public static readonly ImmutableArray<IntVector2> leftRight = [left, right];

    public static IntVector2 zero => new(0, 0);
    public static IntVector2 up => new(0, 1);
    public static IntVector2 down => new(0, -1);
    public static IntVector2 left => new(-1, 0);
    public static IntVector2 right => new(1, 0);

    /// <summary>The vector with x and y exchanged: right becomes up, and up becomes right.</summary>
    public IntVector2 orthogonal => new(y, x);

    public static IntVector2 operator +(IntVector2 a, IntVector2 b) => new(a.x + b.x, a.y + b.y);

    public static IntVector2 operator -(IntVector2 a, IntVector2 b) => new(a.x - b.x, a.y - b.y);

    public static IntVector2 operator -(IntVector2 a) => new(-a.x, -a.y);

    public static IntVector2 operator *(IntVector2 a, int k) => new(a.x * k, a.y * k);

    public static IntVector2 operator *(int k, IntVector2 a) => a * k;

    /// <summary>The distance in square rings: 1 for each of the eight cells around a cell.</summary>
    public static int RingDistance(IntVector2 a, IntVector2 b) => Math.Max(Math.Abs(a.x - b.x), Math.Abs(a.y - b.y));

    public Vector3 ToVector3() => new(x, y, 0);

    public override string ToString() => $"({x},{y})";

    /// <summary>Whether the two cells share a side.</summary>
    public readonly bool IsNextTo(IntVector2 other) => Math.Abs(x - other.x) + Math.Abs(y - other.y) == 1;
}
