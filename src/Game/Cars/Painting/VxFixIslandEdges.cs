using System.Runtime.InteropServices;

namespace Corvella.Cars;

/// <summary>
/// Extends the paint a little beyond the islands, the areas of the texture that a surface uses. Otherwise, seams would
/// show primer, since the graphics card blends neighbouring texels.
/// </summary>
public sealed class VxFixIslandEdges
{
    /// <summary>How far the paint is extended, in texels. With 1, thin strips would still show primer.</summary>
    private const int Reach = 2;

    /// <summary>The offsets to all texels within reach, the nearest first.</summary>
    private static readonly (int X, int Y)[] NearestFirst =
    [
        .. from y in Enumerable.Range(-Reach, (2 * Reach) + 1)
        from x in Enumerable.Range(-Reach, (2 * Reach) + 1)
        orderby (x * x) + (y * y)
        select (x, y),
    ];

    /// <summary>The texels around the islands, each with the texel that it copies.</summary>
    private readonly List<(int Texel, int Source)> rim = [];

    public VxFixIslandEdges(VxIslandMap islands)
    {
        for (int y = 0; y < islands.Size.y; y++)
        {
            for (int x = 0; x < islands.Size.x; x++)
            {
                AddToRim(islands, x, y);
            }
        }
    }

    public void Render(Span<byte> paint)
    {
        Span<uint> texels = MemoryMarshal.Cast<byte, uint>(paint);
        foreach ((int texel, int source) in rim)
        {
            texels[texel] = texels[source];
        }
    }

    /// <summary>Finds the texel to copy for a texel outside the islands.</summary>
    private void AddToRim(VxIslandMap islands, int x, int y)
    {
        if (islands.IsCovered(x, y))
        {
            return;
        }

        foreach ((int right, int up) in NearestFirst)
        {
            int sourceX = x + right;
            int sourceY = y + up;
            if (islands.IsCovered(sourceX, sourceY))
            {
                int texel = (y * islands.Size.x) + x;
                int source = (sourceY * islands.Size.x) + sourceX;
                rim.Add((texel, source));
                return;
            }
        }
    }
}
