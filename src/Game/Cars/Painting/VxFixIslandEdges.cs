using System.Runtime.InteropServices;

namespace Corvella.Cars;

/// <summary>
/// Extends the paint a little beyond the islands, which are the parts of the texture that a surface uses. Otherwise
/// every seam would show a rim of primer, since the graphics card blends neighbouring texels.
/// </summary>
public sealed class VxFixIslandEdges
{
    /// <summary>
    /// How many texels the paint is extended by. One isn't enough for thin strips, such as a window's pillar, which can
    /// lie between the middles of two texels.
    /// </summary>
    private const int Reach = 2;

    private static readonly (int X, int Y)[] NearestFirst =
    [
        .. Enumerable
            .Range(-Reach, (2 * Reach) + 1)
            .SelectMany(static y => Enumerable.Range(-Reach, (2 * Reach) + 1).Select(x => (X: x, Y: y)))
            .OrderBy(static step => (step.X * step.X) + (step.Y * step.Y)),
    ];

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

    /// <summary>Remembers the nearest texel of an island for a texel just outside.</summary>
    private void AddToRim(VxIslandMap islands, int x, int y)
    {
        if (islands.IsCovered(x, y))
        {
            return;
        }

        foreach ((int right, int up) in NearestFirst)
        {
            if (islands.IsCovered(x + right, y + up))
            {
                rim.Add(((y * islands.Size.x) + x, ((y + up) * islands.Size.x) + x + right));
                return;
            }
        }
    }
}
