using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// Which texels of a paint texture lie on a surface, and where each of them is in the world. It is made once, so that a
/// stroke of the brush is one pass over a list.
/// </summary>
public sealed class VxIslandMap(IntVector2 size)
{
    private readonly bool[] isCovered = new bool[size.x * size.y];
    private readonly List<(int Texel, Vector3 Point)> covered = [];

    public IntVector2 Size => size;

    /// <summary>Texels count row by row.</summary>
    public List<(int Texel, Vector3 Point)> Covered => covered;

    public bool IsCovered(int x, int y) => x >= 0 && x < size.x && y >= 0 && y < size.y && isCovered[(y * size.x) + x];

    /// <summary>Covers the texels whose middle lies in the triangle.</summary>
    public void MarkTriangle(ModelVertex first, ModelVertex second, ModelVertex third)
    {
        Vector2 texels = new(size.x, size.y);
        (Vector2 a, Vector2 b, Vector2 c) = (first.Uv * texels, second.Uv * texels, third.Uv * texels);
        float area = Vector2.Cross(b - a, c - a);
        Vector2 low = Vector2.Max(Vector2.Min(a, Vector2.Min(b, c)), Vector2.Zero);
        Vector2 high = Vector2.Min(Vector2.Max(a, Vector2.Max(b, c)), texels);
        for (int y = (int)low.Y; y < high.Y && area != 0; y++)
        {
            for (int x = (int)low.X; x < high.X; x++)
            {
                Vector2 middle = new(x + 0.5f, y + 0.5f);
                float u = Vector2.Cross(c - b, middle - b) / area;
                float v = Vector2.Cross(a - c, middle - c) / area;
                float w = Vector2.Cross(b - a, middle - a) / area;
                if (u >= 0 && v >= 0 && w >= 0 && !IsCovered(x, y))
                {
                    isCovered[(y * size.x) + x] = true;
                    covered.Add(
                        ((y * size.x) + x, (first.Position * u) + (second.Position * v) + (third.Position * w))
                    );
                }
            }
        }
    }
}
