using System.Collections;

namespace VxMatch3;

public partial class SwapToMatchAction
{
    /// <summary>Two powerups never trade cells: one slides onto the other, and their mix goes off there.</summary>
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

        // The effect takes its first step as it is added; its centre must be open to it by then.
        slotLock.UnlockAll();
        if (mix is not null)
        {
            game.board.actionManager.AddAction(mix);
        }

        isAlive = false;
        game.OnUserMadeMove();
    }

    private BoardAction? CreateMix(PowerupList powerups, SwapParams swapParams, bool isHavingCarpet)
    {
        int missiles = powerups.CountChipType(ChipType.SeekingMissle);
        int rockets = powerups.CountChipTypes(ChipType.HorizontalRocket, ChipType.VerticalRocket);
        int bombs = powerups.CountChipType(ChipType.Bomb);
        int discoBalls = powerups.CountChipType(ChipType.DiscoBall);
        return (missiles, rockets, bombs, discoBalls) switch
        {
            (2, _, _, _) => CreateMissiles(powerups, isHavingCarpet),
            (1, _, _, 0) => CreateLoadedMissile(powerups, isHavingCarpet),
            (_, 1, 1, _) => CreateRocketCross(powerups, 3, isHavingCarpet, swapParams.affectorExport),
            (_, 2, _, _) => CreateRocketCross(powerups, 1, isHavingCarpet, null),
            (_, _, 2, _) => CreateExplosion(powerups, 4, false, Match3Particles.PositionType.OnTwoBombs),
            (_, _, _, 2) => CreateExplosion(
                powerups,
                Math.Max(game.board.size.x, game.board.size.y),
                isHavingCarpet,
                Match3Particles.PositionType.OnTwoDiscoBalls
            ),
            (_, _, _, 1) => CreateDiscoReplacement(powerups, isHavingCarpet),
            _ => null,
        };
    }

    private ComboSeekingMissileAction CreateMissiles(PowerupList powerups, bool isHavingCarpet)
    {
        ComboSeekingMissileAction missiles = new();
        missiles.Init(
            new ComboSeekingMissileAction.Parameters
            {
                game = game,
                rocketsCount = 3,
                startSlot = slot2,
                isHavingCarpet = isHavingCarpet,
            }
        );
        RemoveFromGame(powerups);
        return missiles;
    }

    private SeekingMissileAction CreateLoadedMissile(PowerupList powerups, bool isHavingCarpet)
    {
        ChipType load = powerups.OtherPowerup(ChipType.SeekingMissle)!.chipType;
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
        int lines,
        bool isHavingCarpet,
        Match3Game.InputAffectorExport? affectorExport
    )
    {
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
        int radius,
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
                radius = radius,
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
        ItemColor color = game.BestItemColorForDiscoBomb(true);
        discoParams.InitWithItemColor(discoBall.lastConnectedSlot!, game, color, true);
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
