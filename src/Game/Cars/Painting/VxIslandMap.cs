using System.Numerics;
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

    /// <summary>A texel on the edge between two triangles belongs to the first.</summary>
    public void Cover(int x, int y, Vector3 point)
    {
        if (!IsCovered(x, y))
        {
            isCovered[(y * size.x) + x] = true;
            covered.Add(((y * size.x) + x, point));
        }
    }
}
