using System.Numerics;

namespace VxMatch3;

/// <summary>The trembling of cells that an effect is about to hit; it runs outwards from the effect's origin.</summary>
public static class CellShake
{
    public static void Add(Slot slot, Vector3 origin, float angle, float phaseOffsetMult, float amplitude)
    {
        Vector3 way = (slot.localPositionOfCenter - origin) with { Z = 0 };
        if (way.LengthSquared() < 1e-10f)
        {
            way = Vector3.UnitX;
        }

        slot.offsetPosition += Swing(way, angle, phaseOffsetMult, amplitude);
    }

    /// <summary>How far a cell has swung, given its way from the origin.</summary>
    public static Vector3 Swing(Vector3 way, float angle, float phaseOffsetMult, float amplitude)
    {
        float phase = float.RadiansToDegrees((way.LengthSquared() * phaseOffsetMult) + angle);
        return Motion.Direction(Vector3.Zero, way) * (amplitude * MathF.Sin(phase));
    }
}
