using Corvella.Framework;
using Cell = VxMatch3.LevelDefinition.SlotDefinition;
using Moment = VxMatch3.Match3Particles.PositionType;

namespace VxMatch3;

/// <content>Creates views before play. There are enough even for a disco ball that makes many powerups.</content>
public static partial class BoardTemplate
{
    private const int MostOfOneBurst = 16;
    private const int MostProducts = 32;
    private const int EachProducerMakes = 8;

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

    /// <summary>The effects of obstacles and portals, and whether a cell contains such a thing.</summary>
    private static readonly (Moment Moment, ChipType Type, Func<Cell, bool> IsIn)[] Bursts =
    [
        (Moment.BoxDestroy, ChipType.Box, static cell => cell.hasBox || cell.hasNet),
        (Moment.BoxDestroy, ChipType.BasketBlocker, static cell => cell.hasBasket),
        (Moment.BoxDestroy, ChipType.IceOnChip, static cell => cell.hasIce),
        (Moment.BoxDestroy, ChipType.Chain, static cell => cell.hasChain),
        (Moment.BoxDestroy, ChipType.PickupGrass, static cell => cell.colorSlateLevel > 1),
        (Moment.BoxDestroy, ChipType.RockBlocker, static cell => cell.chipType == ChipType.RockBlocker),
        (Moment.BubblesDestroy, ChipType.Chip, static cell => cell.hasSnowCover),
        (Moment.PipeEnterParticle, ChipType.Chip, static cell => cell.isPortalEntrance),
        (Moment.PipeExitParticle, ChipType.Chip, static cell => cell.isPortalExit),
    ];

    /// <summary>Creates the effects and pieces that the obstacles of this level will need.</summary>
    public static void StockFor(Match3Game game, LevelDefinition level)
    {
        foreach ((Moment moment, ChipType type, Func<Cell, bool> isIn) in Bursts)
        {
            int count = Math.Min(level.slots.Count(isIn), MostOfOneBurst);
            if (count > 0)
            {
                game.particles?.GetPool(moment, type)?.pool?.Stock(count);
            }
        }

        StockProducts(ChipType.GrowingElement, game.GetPool(PieceType.Chip, ChipType.GrowingElementPiece));
        StockProducts(ChipType.MagicHat, game.GetPool(PieceType.MultiLayerItem, ChipType.BunnyChip));

        void StockProducts(ChipType producer, ComponentPool? pool) =>
            pool?.Stock(
                Math.Min(level.slots.Count(cell => cell.chipType == producer) * EachProducerMakes, MostProducts)
            );
    }
}
