namespace VxMatch3;

/// <content>
/// How many views are created before play. There are enough even for a disco ball that creates many powerups.
/// </content>
public static partial class BoardTemplate
{
    private static readonly (PieceType Type, int Count)[] Stocks =
    [
        (PieceType.Chip, 160),
        (PieceType.PointsDisplay, 50),
        (PieceType.PowerupChip, 24),
        (PieceType.RocketPiece, 40),
        (PieceType.SeekingMissile, 20),
        (PieceType.LightingBoltPowerup, 40),
        (PieceType.LightingBoltChip, 24),
        (PieceType.FlyingSaucer, 1),
    ];
}
