using System.Numerics;

namespace VxMatch3;

/// <summary>Pushes the contents of cells around a blast. Their springs bring them back.</summary>
public static class ShockWave
{
    /// <summary>
    /// Pushes every cell of the square ring at a distance of <paramref name="radius"/> away from the centre.
    /// </summary>
    public static void AffectOuterCircleWithExplosion(Match3Game game, IntVector2 centre, int radius, float offset)
    {
        for (int x = centre.x - radius; x <= centre.x + radius; x++)
        {
            for (int y = centre.y - radius; y <= centre.y + radius; y++)
            {
                if (IntVector2.RingDistance(centre, new IntVector2(x, y)) == radius)
                {
                    Push(game, centre, new IntVector2(x, y), offset);
                }
            }
        }
    }

    /// <summary>Pushes the contents of a cell away from another position.</summary>
    public static void Push(Match3Game game, IntVector2 from, IntVector2 position, float offset)
    {
        Slot? slot = game.GetSlot(position);
        if (slot is null)
        {
            return;
        }

        Vector3 push = offset * Motion.Direction(game.LocalPositionOfCenter(from), slot.localPositionOfCenter);
        slot.offsetPosition = push;
        slot.positionIntegrator.currentPosition = push;
    }
}
