using System.Numerics;
using Corvella.Engine;

namespace VxCloth;

/// <summary>
/// Draws a picture on a grid whose points move at random with each update. The game doesn't use it: its pieces have a
/// <see cref="SquareCloth"/>.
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
        Mesh mesh = (Object.Get<MeshRenderer>() ?? Object.Add<MeshRenderer>()).Mesh ??= new Mesh();
        mesh.Clear();
        Vector2 size = new(columns, rows);
        for (int i = 0; i < (rows + 1) * (columns + 1); i++)
        {
            (int row, int column) = Math.DivRem(i, columns + 1);
            Vector2 point = new(column, row);
            mesh.Vertices.Add(new Vector3((point - (size / 2) + (InUnitCircle() * Jitter)) * distance, 0));
            mesh.Uv.Add(point / size);
            if (row < rows && column < columns)
            {
                int above = GetIndex(column, row + 1, columns);
                mesh.Triangles.AddRange([i, i + 1, above, i + 1, above + 1, above]);
            }
        }
    }

    private static Vector2 InUnitCircle()
    {
        (float sin, float cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * MathF.Sqrt(Random.Shared.NextSingle());
    }
}
