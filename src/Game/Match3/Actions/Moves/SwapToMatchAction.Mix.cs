using System.Collections;
using CombineType = VxMatch3.PowerupCombines.CombineType;

namespace VxMatch3;

public partial class SwapToMatchAction
{
    /// <summary>Slides one powerup onto the other, and sets off their mix there.</summary>
    private IEnumerator DoSwapToMixPowerups(PowerupList powerups, SwapParams swapParams)
    {
        bool isHavingCarpet = slot1.canCarpetSpreadFromHere || slot2.canCarpetSpreadFromHere;
        if (swapProperties.isInstant)
        {
            slot2.PlaceAtCentre(powerups.powerupList[0]);
            slot1.PlaceAtCentre(powerups.powerupList[1]);
        }
        else
        {
            yield return Slide(
                new SwapChipsAction.SwapChipsParams
                {
                    moveToSpecificPos = true,
                    switchSlots = true,
                    positionToMoveSlot1 = slot2.position,
                    positionToMoveSlot2 = slot2.position,
                }
            );
        }

        game.particles?.CreateParticles(slot2, Match3Particles.PositionType.BombCombine);
        BoardAction? mix = CreateMix(powerups, swapParams, isHavingCarpet);

        // Adding the effect runs its first step, which may need the two cells.
        slotLock.UnlockAll();
        if (mix is not null)
        {
            game.board.actionManager.AddAction(mix);
        }

        game.OnUserMadeMove();
    }

    private BoardAction? CreateMix(PowerupList powerups, SwapParams swapParams, bool isHavingCarpet)
    {
        PowerupMix mix = PowerupMix.Of(powerups.powerupList[0], powerups.powerupList[1]);
        switch (mix.kind)
        {
            case CombineType.DoubleSeekingMissle:
                return CreateMissiles(powerups, mix.missleCount, isHavingCarpet);
            case CombineType.RocketSeekingMissle:
            case CombineType.BombSeekingMissle:
                return CreateLoadedMissile(powerups, mix.carriedPowerup, isHavingCarpet);
            case CombineType.RocketBomb:
                return CreateRocketCross(powerups, mix.reach, isHavingCarpet, swapParams.affectorExport);
            case CombineType.DoubleRocket:
                return CreateRocketCross(powerups, mix.reach, isHavingCarpet, affectorExport: null);
            case CombineType.DoubleBomb:
                return CreateExplosion(
                    powerups,
                    mix.reach,
                    isHavingCarpet: false,
                    Match3Particles.PositionType.OnTwoBombs
                );
            case CombineType.DoubleDiscoBall:
                int wholeBoard = Math.Max(game.board.size.x, game.board.size.y) - 1;
                return CreateExplosion(
                    powerups,
                    wholeBoard,
                    isHavingCarpet,
                    Match3Particles.PositionType.OnTwoDiscoBalls
                );
            case CombineType.DiscoBallSeekingMissle:
            case CombineType.DiscoBallRocket:
            case CombineType.DiscoBallBomb:
                return CreateDiscoReplacement(powerups, isHavingCarpet);
            default:
                return null;
        }
    }

    private ComboSeekingMissileAction CreateMissiles(PowerupList powerups, int count, bool isHavingCarpet)
    {
        ComboSeekingMissileAction missiles = new();
        missiles.Init(
            new ComboSeekingMissileAction.Parameters
            {
                game = game,
                rocketsCount = count,
                startSlot = slot2,
                isHavingCarpet = isHavingCarpet,
            }
        );
        RemoveFromGame(powerups);
        return missiles;
    }

    private SeekingMissileAction CreateLoadedMissile(PowerupList powerups, ChipType load, bool isHavingCarpet)
    {
        RemoveFromGame(powerups);
        SeekingMissileAction missile = new();
        missile.Init(
            new SeekingMissileAction.Parameters
            {
                game = game,
                startSlot = slot2,
                hasOtherChip = true,
                otherChipType = load,
                doCrossExplosion = true,
                isHavingCarpet = isHavingCarpet,
            }
        );
        return missile;
    }

    private FlyCrossRocketAction CreateRocketCross(
        PowerupList powerups,
        int reach,
        bool isHavingCarpet,
        Match3Game.InputAffectorExport? affectorExport
    )
    {
        int lines = (2 * reach) + 1;
        FlyCrossRocketAction.FlyParams flyParams = new()
        {
            game = game,
            originPosition = slot2.position,
            rows = lines,
            columns = lines,
            prelockAll = true,
            useDelayBetweenRowsAndColumns = lines > 1,
            isHavingCarpet = isHavingCarpet,
            affectorExport = affectorExport,
        };
        flyParams.bombChips.AddRange(powerups.powerupList);
        FlyCrossRocketAction cross = new();
        cross.Init(flyParams);
        return cross;
    }

    private ExplosionAction CreateExplosion(
        PowerupList powerups,
        int reach,
        bool isHavingCarpet,
        Match3Particles.PositionType effect
    )
    {
        ExplosionAction explosion = new();
        explosion.Init(
            game,
            new ExplosionAction.ExplosionSettings
            {
                position = slot2.position,
                radius = reach + 1,
                effect = effect,
                isHavingCarpet = isHavingCarpet,
            }
        );
        RemoveFromGame(powerups);
        return explosion;
    }

    private DiscoBallDestroyAction CreateDiscoReplacement(PowerupList powerups, bool isHavingCarpet)
    {
        Chip discoBall = powerups.PowerupOfType(ChipType.DiscoBall)!;
        Chip other = powerups.OtherPowerup(ChipType.DiscoBall)!;
        DiscoBallDestroyAction.DiscoParams discoParams = new()
        {
            replaceWithBombs = true,
            bombType = other.chipType,
            otherBomb = other,
            originBomb = discoBall,
            isHavingCarpet = isHavingCarpet,
        };
        ItemColor color = game.BestItemColorForDiscoBomb(replaceWithBombs: true);
        discoParams.InitWithItemColor(discoBall.lastConnectedSlot!, game, color, replaceWithBombs: true);
        DiscoBallDestroyAction blast = new();
        blast.Init(discoParams);
        return blast;
    }

    private static void RemoveFromGame(PowerupList powerups)
    {
        foreach (Chip chip in powerups.powerupList)
        {
            chip.RemoveFromGame();
        }
    }
}
