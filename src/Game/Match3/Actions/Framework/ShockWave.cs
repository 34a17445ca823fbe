using System.Numerics;

namespace VxMatch3;

/// <summary>Pushes the contents of cells away from a blast. Springs pull them back.</summary>
public static class ShockWave
{
    /// <summary>Pushes the contents of a square ring of cells outwards. A ring of radius 1 has eight cells.</summary>
    public static void AffectOuterCircleWithExplosion(Match3Game game, IntVector2 centre, int radius, float offset)
    {
        for (int x = centre.x - radius; x <= centre.x + radius; x++)
        {
            for (int y = centre.y - radius; y <= centre.y + radius; y++)
            {
                IntVector2 position = new(x, y);
                if (IntVector2.RingDistance(centre, position) == radius)
                {
                    Push(game, centre, position, offset);
                }
            }
        }
    }

    /// <summary>Pushes the contents of one cell away from another cell.</summary>
    public static void Push(Match3Game game, IntVector2 from, IntVector2 position, float offset)
    {
        Slot? slot = game.GetSlot(position);
        if (slot is null)
        {
            return;
        }

        Vector3 push = offset * Motion.Direction(game.LocalPositionOfCenter(from), slot.localPositionOfCenter);
        slot.offsetPosition = push;

        // The spring pulls back from here.
        slot.positionIntegrator.currentPosition = push;
    }
}
