using System.Numerics;
using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The brush: it paints all surface within a ball.</summary>
public static class VxPSphereCommand
{
    /// <summary>The share of its radius over which the softest brush fades. More would count paint that can't be seen.</summary>
    private const float SoftestRim = 0.3f;

    /// <returns>Where in the world the paint has changed; none if it is as it was.</returns>
    public static Bounds? Render(Span<byte> paint, VxIslandMap islands, in Params brush)
    {
        Bounds? changed = null;
        float rim = Math.Max(brush.brushSize * SoftestRim * (1 - brush.brushHardness), 1e-5f);
        foreach ((int texel, Vector3 point) in islands.Covered)
        {
            float depth = brush.brushSize - Vector3.Distance(point, brush.worldPosition);
            if (depth > 0)
            {
                Span<byte> color = paint.Slice(texel * 4, 4);
                uint before = BitConverter.ToUInt32(color);
                Mix(color, brush.brushColor, Math.Min(1, depth / rim));
                changed = BitConverter.ToUInt32(color) == before ? changed : (changed ?? Bounds.Empty).With(point);
            }
        }

        return changed;
    }

    /// <summary>Moves an RGBA texel by a share towards a colour.</summary>
    public static void Mix(Span<byte> texel, Color color, float share)
    {
        ReadOnlySpan<float> wanted = [color.R, color.G, color.B, color.A];
        for (int i = 0; i < wanted.Length; i++)
        {
            texel[i] = (byte)MathF.Round(float.Lerp(texel[i], wanted[i] * 255, share));
        }
    }

    /// <summary>One dab of paint: its place, colour, size and hardness.</summary>
    /// <param name="worldPosition">The middle of the ball.</param>
    /// <param name="brushColor">What the texels are moved towards.</param>
    /// <param name="brushSize">The ball's radius.</param>
    /// <param name="brushHardness">From 0, a misty edge, to 1, a sharp one.</param>
    public readonly record struct Params(Vector3 worldPosition, Color brushColor, float brushSize, float brushHardness);
}
