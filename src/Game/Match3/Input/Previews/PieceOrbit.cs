using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Two powerups rise, grow and circle each other faster and faster over the cell where they will mix.</summary>
public sealed class PieceOrbit
{
    private const float Turns = 1.25f;
    private const float LargestScale = 1.6f;
    private static readonly Curve Radius = new(new(0, 0.5f), new(0.4f, 0.78f), new(1, 0.28f));

    private readonly (Slot Cell, TransformBehaviour? View)[] pieces;

    public PieceOrbit(Slot dragged, Slot target)
    {
        pieces = [Lift(dragged), Lift(target)];
        target.game.particles?.CreateParticles(target, Match3Particles.PositionType.MixBuildUp);
    }

    /// <param name="t">1 when the mix is ripe; held longer, the two go on circling.</param>
    public void Update(float t)
    {
        Vector3 target = pieces[1].Cell.localPositionOfCenter;
        Vector3 way = pieces[0].Cell.localPositionOfCenter - target;
        float risen = Curve.EaseOut.Evaluate(Math.Min(t * 3, 1));
        float angle = -MathF.Tau * Turns * (t < 1 ? t * t : t);
        Vector3 centre = target + (way * (0.5f * (1 - risen)));
        Vector3 arm = Vector3.Transform(way, Matrix4x4.CreateRotationZ(angle)) * Radius.Evaluate(Math.Min(t, 1));
        for (int i = 0; i < pieces.Length; i++)
        {
            (Slot cell, TransformBehaviour? view) = pieces[i];
            cell.offsetPosition = centre + (i == 0 ? arm : -arm) - cell.localPositionOfCenter;
            cell.offsetScale = new Vector3(float.Lerp(1, LargestScale, risen));
            view?.scalerTransform?.LocalAngle = float.RadiansToDegrees(angle) / Turns;
        }
    }

    public void Clear()
    {
        foreach ((Slot cell, TransformBehaviour? view) in pieces)
        {
            cell.ResetOffsetPosition();
            cell.offsetScale = Vector3.One;
            view?.scalerTransform?.LocalAngle = 0;
            view?.ResetSortingLayerSettings();
        }
    }

    private static (Slot, TransformBehaviour?) Lift(Slot cell)
    {
        TransformBehaviour? view = cell.chip?.GetComponentBehaviour<TransformBehaviour>();
        view?.SaveSortingLayerSettings();
        view?.SetSortingLayer(BoardOrder.LiftedLayer, 0);
        return (cell, view);
    }
}
