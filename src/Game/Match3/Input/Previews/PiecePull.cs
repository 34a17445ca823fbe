using System.Numerics;

namespace VxMatch3;

/// <summary>Draws a piece a part of the way to another one, which grows meanwhile.</summary>
public sealed class PiecePull(Slot pulled, Slot target)
{
    /// <summary>The finger may have drawn it some way already.</summary>
    private readonly Vector3 start = pulled.offsetPosition;

    /// <param name="t">How much of the pull is done.</param>
    /// <param name="closePosition">The part of the way that the piece comes.</param>
    /// <param name="maxScale">Size of the other one at the end.</param>
    public void Update(float t, float closePosition, float maxScale)
    {
        Vector3 way = target.localPositionOfCenter - pulled.localPositionOfCenter;
        pulled.offsetPosition = Vector3.Lerp(start, way * Math.Clamp(closePosition, 0, 1), t);
        target.offsetScale = new Vector3(float.Lerp(1, maxScale, t));
    }

    public void Clear()
    {
        foreach (Slot slot in (ReadOnlySpan<Slot>)[pulled, target])
        {
            slot.ResetOffsetPosition();
            slot.offsetScale = Vector3.One;
        }
    }
}
