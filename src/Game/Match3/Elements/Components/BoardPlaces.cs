using System.Numerics;

namespace VxMatch3;

/// <summary>Places on the board for things larger than a cell.</summary>
internal static class BoardPlaces
{
    /// <summary>The middle of the rectangle that two corner cells span.</summary>
    public static Vector3 LocalPositionBetween(this Match3Game game, IntVector2 corner, IntVector2 oppositeCorner) =>
        (game.LocalPositionOfCenter(corner) + game.LocalPositionOfCenter(oppositeCorner)) * 0.5f;
}
