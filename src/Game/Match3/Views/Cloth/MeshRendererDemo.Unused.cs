using System.Numerics;
using Corvella.Engine;

namespace VxCloth;

/// <summary>
/// Draws a picture on a grid whose points move at random with each update. The game doesn't use this class.
/// </summary>
public sealed class MeshRendererDemo : Component
{
    private const float Jitter = 0.1f;

    public int rows { get; init; } = 4;

    public int columns { get; init; } = 5;

    public float distance { get; init; } = 0.2f;

    public static int GetIndex(int column, int row, int columns) => column + (row * (columns + 1));

    public void DoUpdateMesh()
    {
        MeshRenderer renderer = Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>();
        Mesh mesh = renderer.Mesh ??= new Mesh();
        mesh.Clear();
        Vector2 size = new(columns, rows);
        for (int i = 0; i < (rows + 1) * (columns + 1); i++)
        {
            (int row, int column) = Math.DivRem(i, columns + 1);
            Vector2 point = new(column, row);
            Vector2 fromCenter = point - (size / 2);
            Vector2 shaken = fromCenter + (RandomPointInUnitCircle() * Jitter);
            mesh.Vertices.Add(new Vector3(shaken * distance, 0));
            mesh.Uv.Add(point / size);

            // The square to the upper right of the point.
            if (row < rows && column < columns)
            {
                int right = i + 1;
                int above = GetIndex(column, row + 1, columns);
                int aboveRight = above + 1;
                mesh.Triangles.AddRange([i, right, above, right, aboveRight, above]);
            }
        }
    }

    private static Vector2 RandomPointInUnitCircle()
    {
        (float sin, float cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);

        // The square root spreads the points evenly.
        float radius = MathF.Sqrt(Random.Shared.NextSingle());
        return new Vector2(cos, sin) * radius;
    }
}
