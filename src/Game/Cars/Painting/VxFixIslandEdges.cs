using System.Runtime.InteropServices;

namespace Corvella.Cars;

/// <summary>
/// Lets the paint run a little over the edges of the islands. The card blends neighbouring texels, and would show a rim
/// of primer along every seam.
/// </summary>
public sealed class VxFixIslandEdges
{
    /// <summary>Thin strips, such as a window's pillar, may pass between the middles of two texels.</summary>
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
                FindSource(islands, x, y);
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

    private void FindSource(VxIslandMap islands, int x, int y)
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
