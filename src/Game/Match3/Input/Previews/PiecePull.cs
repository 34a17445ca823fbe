using System.Numerics;

namespace VxMatch3;

/// <summary>Pulls a piece towards another piece. The other piece grows during the pull.</summary>
public sealed class PiecePull(Slot pulled, Slot target)
{
    /// <summary>Not zero if the finger has already moved the piece.</summary>
    private readonly Vector3 startOffset = pulled.offsetPosition;

    /// <param name="t">The progress of the pull, from 0 to 1.</param>
    /// <param name="closePosition">How far the piece is pulled: 0 is its own cell, 1 the target.</param>
    /// <param name="maxScale">The scale of the other piece at the end.</param>
    public void Update(float t, float closePosition, float maxScale)
    {
        Vector3 offsetToTarget = target.localPositionOfCenter - pulled.localPositionOfCenter;
        Vector3 endOffset = offsetToTarget * Math.Clamp(closePosition, 0, 1);
        pulled.offsetPosition = Vector3.Lerp(startOffset, endOffset, t);
        target.offsetScale = new Vector3(float.Lerp(1, maxScale, t));
    }

    public void Clear()
    {
        pulled.ResetOffsetPosition();
        pulled.offsetScale = Vector3.One;
        target.ResetOffsetPosition();
        target.offsetScale = Vector3.One;
    }
}
