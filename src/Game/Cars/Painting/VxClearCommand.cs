using System.Runtime.InteropServices;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>Gives a whole paint texture one colour, as the primer is put on.</summary>
public static class VxClearCommand
{
    public static void Render(Span<byte> paint, Color color)
    {
        VxPSphereCommand.Mix(paint[..4], color, 1);
        Span<uint> texels = MemoryMarshal.Cast<byte, uint>(paint);
        texels.Fill(texels[0]);
    }
}
