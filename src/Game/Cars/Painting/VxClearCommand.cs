using System.Runtime.InteropServices;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Fills a paint texture with one colour, such as that of the primer.</summary>
public static class VxClearCommand
{
    public static void Render(Span<byte> paint, Color color)
    {
        VxPSphereCommand.Mix(paint[..4], color, 1);
        Span<uint> texels = MemoryMarshal.Cast<byte, uint>(paint);
        texels.Fill(texels[0]);
    }
}
