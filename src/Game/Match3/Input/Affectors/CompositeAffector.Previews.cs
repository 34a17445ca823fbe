namespace VxMatch3;

public partial class CompositeAffector
{
    private void AddPreviews(SwipedSlot swiped, Match3Game game)
    {
        if (swiped.isDiscoCombine)
        {
            AddDisco(swiped.slot, swiped.mixSlot!, game);
        }
        else if (swiped.isMix)
        {
            CombineChipAffectors pull = new();
            pull.Init(swiped, game);
            chipAffectors.Add(pull);
            AddMix(swiped.mixClass!, swiped.mixSlot!, game);
        }
        else if (swiped.isPowerup)
        {
            AddPowerup(swiped.slot, swiped.chipType, game);
        }

        // A powerup matches nothing, but it glides to its cell like a match, with the piece that makes room for it.
        if (swiped.isPowerup ? swiped.isShowingExchange : swiped.isMatching)
        {
            AddMatch(swiped, game);
        }
    }

    /// <summary>What two powerups will hit together; two disco balls and two missiles show no more than their pull.</summary>
    private void AddMix(PlayerInput.MixClass mix, Slot centre, Match3Game game)
    {
        int rockets = mix.CountOfType(ChipType.HorizontalRocket, ChipType.VerticalRocket);
        int bombs = mix.CountOfType(ChipType.Bomb);
        if (mix.CountOfType(ChipType.DiscoBall) == 1)
        {
            AddDiscoMix(mix, game);
        }
        else if (rockets == 2)
        {
            AddCross(centre, game, 0);
        }
        else if (rockets == 1 && bombs == 1)
        {
            AddCross(centre, game, 1);
        }
        else if (bombs == 2)
        {
            AddBomb(centre, game, 3, false, BombChipAffector.PowerupType.Block);
        }
        else if (mix.CountOfType(ChipType.SeekingMissle) == 1)
        {
            AddTakeOff(centre, game);
        }
    }

    private void AddPowerup(Slot slot, ChipType type, Match3Game game)
    {
        switch (type)
        {
            case ChipType.SeekingMissle:
                AddTakeOff(slot, game);
                break;
            case ChipType.Bomb:
                AddBomb(slot, game, 2, false, BombChipAffector.PowerupType.Bomb);
                break;
            case ChipType.VerticalRocket:
                AddLine(slot, game, IntVector2.up);
                break;
            case ChipType.HorizontalRocket:
                AddLine(slot, game, IntVector2.right);
                break;
        }
    }

    private void AddDisco(Slot discoBall, Slot other, Match3Game game)
    {
        DiscoChipAffector disco = new();
        disco.Init(discoBall, other, game);
        chipAffectors.Add(disco);
    }

    private void AddDiscoMix(PlayerInput.MixClass mix, Match3Game game)
    {
        Chip other = mix.GetOtherChip(ChipType.DiscoBall)!;
        ItemColor color = game.BestItemColorForDiscoBomb(true);
        DiscoChipCombineWithPowerupAffector disco = new();
        disco.Init(
            mix.GetChip(ChipType.DiscoBall)!.lastConnectedSlot!,
            other.lastConnectedSlot!,
            other.chipType,
            game,
            game.SlotsThatCanParticipateInDiscoBallAffectedArea(color, true)
        );
        chipAffectors.Add(disco);
    }

    private void AddMatch(SwipedSlot swiped, Match3Game game)
    {
        MatchChipAffector.InitArguments arguments = new()
        {
            game = game,
            originSlot = swiped.slot,
            cameFromPositionSet = true,
            cameFromPosition = swiped.cameFromPosition,
            otherChipToMove = swiped.otherChipToMove,
            isCreatingPowerup = swiped.isCreatingPowerup,
        };
        arguments.matchingSlots.AddRange(swiped.matchingSlots);
        arguments.ignoreSlots.AddRange(ignoreSlots);
        MatchChipAffector match = new();
        match.Init(arguments);
        chipAffectors.Add(match);
    }
}
