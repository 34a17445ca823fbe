namespace VxMatch3;

/// <summary>The moment in which a disco ball destroys all that it has picked.</summary>
public static class DiscoBlast
{
    /// <summary>
    /// Destroys the picked cells and the ball's own cell last. A cell beside several of them is told once for each;
    /// when the pieces have been turned into powerups, those go off by themselves and no neighbour is told.
    /// </summary>
    public static void Destroy(
        DiscoBallDestroyAction.DiscoParams discoParams,
        SlotDestroyParams destroyParams,
        float shockWaveOffset
    )
    {
        List<Slot> slots = [.. discoParams.affectedSlotsList, discoParams.originSlot];
        foreach (Slot slot in slots)
        {
            slot.OnDestroySlot(destroyParams);
            ShockWave.AffectOuterCircleWithExplosion(discoParams.game, slot.position, 1, shockWaveOffset);
            if (discoParams.replaceWithBombs)
            {
                continue;
            }

            foreach (Slot neighbour in slot.neigbourSlots)
            {
                neighbour.OnDestroyNeighbourSlot(slot, destroyParams);
            }
        }
    }

    public static SlotDestroyParams CreateDestroyParams(bool isHavingCarpet) =>
        new()
        {
            isHitByBomb = true,
            isBombAllowingNeighbourDestroy = true,
            bombType = ChipType.DiscoBall,
            isHavingCarpet = isHavingCarpet,
        };

    /// <summary>The powerup that a picked piece turns into; every rocket draws its own direction.</summary>
    public static ChipType ReplacementType(Match3Game game, ChipType bombType)
    {
        if (bombType is not (ChipType.HorizontalRocket or ChipType.VerticalRocket))
        {
            return bombType;
        }

        return game.RandomRange(0, 100) < 50 ? ChipType.VerticalRocket : ChipType.HorizontalRocket;
    }

    /// <summary>The ball itself swells and bursts into its mirrors after the blast.</summary>
    public static void EndBall(Match3Game game, Chip ball)
    {
        game.particles?.CreateParticles(
            ball,
            Match3Particles.PositionType.OnDestroyChip,
            ball.chipType,
            ball.itemColor
        );
        DestroyChipActionGrow end = new();
        end.Init(ball, ball.lastConnectedSlot!);
        game.board.actionManager.AddAction(end);
    }
}
