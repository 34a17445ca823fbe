using System.Numerics;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>The texels of a paint texture that lie on a surface, and their points in the world.</summary>
public sealed class VxIslandMap(IntVector2 size)
{
    private readonly bool[] isCovered = new bool[size.x * size.y];
    private readonly List<(int Texel, Vector3 Point)> covered = [];

    public IntVector2 Size => size;

    /// <summary>The covered texels, numbered row by row.</summary>
    public List<(int Texel, Vector3 Point)> Covered => covered;

    public bool IsCovered(int x, int y)
    {
        bool isInMap = x >= 0 && x < size.x && y >= 0 && y < size.y;
        return isInMap && isCovered[(y * size.x) + x];
    }

    /// <summary>Marks a texel as covered. If two triangles cover it, the first point counts.</summary>
    public void Cover(int x, int y, Vector3 point)
    {
        if (!IsCovered(x, y))
        {
            isCovered[(y * size.x) + x] = true;
            covered.Add(((y * size.x) + x, point));
        }
    }
}
