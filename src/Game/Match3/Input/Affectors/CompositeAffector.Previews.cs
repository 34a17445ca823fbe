using CombineType = VxMatch3.PowerupCombines.CombineType;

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
            AddMix(swiped, swiped.mixSlot!, game);
        }
        else if (swiped.isPowerup)
        {
            AddPowerup(swiped.slot, swiped.chipType, game);
        }
        else if (swiped.isMatching)
        {
            AddMatch(swiped, game);
        }
    }

    /// <summary>
    /// Previews what a mix of two powerups hits. Two disco balls or two missiles are only pulled together.
    /// </summary>
    private void AddMix(SwipedSlot swiped, Slot centre, Match3Game game)
    {
        PowerupMix mix = PowerupMix.Of(swiped.slot.chip, centre.chip);
        switch (mix.kind)
        {
            case CombineType.DiscoBallSeekingMissle:
            case CombineType.DiscoBallRocket:
            case CombineType.DiscoBallBomb:
                AddDiscoMix(swiped.mixClass!, game);
                break;
            case CombineType.DoubleRocket:
            case CombineType.RocketBomb:
                AddCross(centre, game, mix.reach);
                break;
            case CombineType.DoubleBomb:
                AddBomb(centre, game, mix.reach, doPlus: false, BombChipAffector.PowerupType.Block);
                break;
            case CombineType.RocketSeekingMissle:
            case CombineType.BombSeekingMissle:
                AddTakeOff(centre, game);
                break;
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
                AddBomb(slot, game, Match3Game.BombReach, doPlus: false, BombChipAffector.PowerupType.Bomb);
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
        Chip discoBall = mix.GetChip(ChipType.DiscoBall)!;
        Chip other = mix.GetOtherChip(ChipType.DiscoBall)!;
        ItemColor color = game.BestItemColorForDiscoBomb(replaceWithBombs: true);
        List<Slot> targets = game.SlotsThatCanParticipateInDiscoBallAffectedArea(color, replaceWithBombs: true);
        DiscoChipCombineWithPowerupAffector disco = new();
        disco.Init(discoBall.lastConnectedSlot!, other.lastConnectedSlot!, other.chipType, game, targets);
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
