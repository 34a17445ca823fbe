using System.Runtime.InteropServices;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Fills a paint texture with one colour.</summary>
public static class VxClearCommand
{
    public static void Render(Span<byte> paint, Color color)
    {
        Span<byte> firstTexel = paint[..4];
        VxPSphereCommand.Mix(firstTexel, color, weight: 1);

        Span<uint> texels = MemoryMarshal.Cast<byte, uint>(paint);
        texels.Fill(texels[0]);
    }
}
