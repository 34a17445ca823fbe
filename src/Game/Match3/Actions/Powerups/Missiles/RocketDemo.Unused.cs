using System.Numerics;
using Corvella.Engine;
using Circle = VxMatch3.MissileCourse.Circle;

namespace VxMatch3;

/// <summary>Draws a missile's path from one circle to another, for its tuning. Not used by the game.</summary>
public sealed class RocketDemo : Component
{
    private const float LineWidth = 0.04f;
    private const int LinesPerArc = 48;

    private readonly Mesh mesh = new();

    /// <summary>What the demo draws.</summary>
    public enum DrawMode
    {
        /// <summary>Both circles with their outer tangents.</summary>
        DrawModeCircles,

        /// <summary>The path along the first circle, then straight to the second one.</summary>
        DrawModePath,
    }

    public Circle c1 { get; set; } = new(Vector3.Zero, 1);

    public Circle c2 { get; set; } = new(new Vector3(3, 0, 0), 0.5f);

    /// <summary>The start on the first circle, in degrees.</summary>
    public float angleOffset { get; set; }

    public DrawMode drawMode { get; set; }

    protected override void LateUpdate()
    {
        MeshRenderer renderer = Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        renderer.Mesh = mesh;
        mesh.Clear();
        if (drawMode == DrawMode.DrawModeCircles)
        {
            AddArc(c1, start: 0, turn: 360);
            AddArc(c2, start: 0, turn: 360);
        }

        // If one circle lies within the other, they have no common tangent.
        if (Vector3.Distance(c1.position, c2.position) > MathF.Abs(c1.radius - c2.radius))
        {
            AddTangents(MissileCourse.FindOuterTangents(c1, c2));
        }
    }

    private void AddTangents(MissileCourse.Tangents tangents)
    {
        if (drawMode == DrawMode.DrawModeCircles)
        {
            AddLine(tangents.c1Tan1, tangents.c2Tan1);
            AddLine(tangents.c1Tan2, tangents.c2Tan2);
            return;
        }

        // The tangent that continues a counter-clockwise turn.
        bool isLarger = c1.radius > c2.radius;
        (Vector3 exit, Vector3 end) = isLarger
            ? (tangents.c1Tan1, tangents.c2Tan1)
            : (tangents.c1Tan2, tangents.c2Tan2);
        float turn = MissileCourse.TurnBetween(MissileCourse.Heading(angleOffset), exit - c1.position);
        AddArc(c1, angleOffset, turn);
        AddLine(exit, end);
    }

    private void AddArc(Circle circle, float start, float turn)
    {
        for (int i = 0; i < LinesPerArc; i++)
        {
            AddLine(Point(i), Point(i + 1));
        }

        Vector3 Point(int i)
        {
            float angle = start + (turn * i / LinesPerArc);
            return circle.position + (MissileCourse.Heading(angle) * circle.radius);
        }
    }

    private void AddLine(Vector3 from, Vector3 to)
    {
        Vector3 side = Vector3.Cross(Vector3.UnitZ, Motion.Direction(from, to)) * (LineWidth / 2);
        int first = mesh.Vertices.Count;
        mesh.Vertices.AddRange(from - side, from + side, to - side, to + side);
        mesh.Uv.AddRange(Vector2.Zero, Vector2.UnitY, Vector2.UnitX, Vector2.One);
        mesh.Triangles.AddRange(first, first + 2, first + 1, first + 1, first + 2, first + 3);
    }
}
