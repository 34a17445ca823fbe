using Corvella.Framework;

namespace VxMatch3;

/// <summary>Previews a disco ball's blast: lightning to every piece of one colour.</summary>
public sealed class DiscoChipAffector : DiscoPreview
{
    /// <summary>Previews a ball that is swapped with a piece: it hits the colour of the piece.</summary>
    public void Init(Slot originSlot, Slot otherSlot, Match3Game game)
    {
        ItemColor itemColor = otherSlot.chip?.itemColor ?? ItemColor.Unknown;
        List<Slot> targets = game.SlotsThatCanParticipateInDiscoBallAffectedArea(itemColor, replaceWithBombs: false);
        Init(originSlot, otherSlot, game, targets, itemColor);
    }

    public void Init(Slot originSlot, Match3Game game, List<Slot> targets, ItemColor itemColor) =>
        Init(originSlot, otherSlot: null, game, targets, itemColor);

    protected override void OnTargetUpdate(BoltSlot target, bool isReached)
    {
        foreach (LightingBolt bolt in target.neighbourBolts)
        {
            bolt.Object.SetActive(isReached);
        }
    }

    private void Init(Slot originSlot, Slot? otherSlot, Match3Game game, List<Slot> targets, ItemColor itemColor)
    {
        globalLock.isSlotGravitySuspended = true;
        globalLock.isChipGeneratorSuspended = true;
        Start(game, originSlot, otherSlot, targets);
        foreach (BoltSlot target in this.targets)
        {
            AddNeighbourBolts(target);
        }

        ShowSaucer(ChipType.Chip, itemColor);

        // A ball that is swiped bursts sooner than one that is hit, so its crackle is shorter.
        game.Play(VxSoundSystem.SFXType.DiscoBallElectricity, variationIndex: otherSlot is null ? 0 : 1);
    }

    private void AddNeighbourBolts(BoltSlot target)
    {
        foreach (IntVector2 direction in IntVector2.upDownLeftRight)
        {
            Slot? neighbour = game.GetSlot(target.slot.position + direction);
            if (neighbour is { isDestroyedByMatchingNextTo: true } && game.CreateLightingBoltChip() is { } bolt)
            {
                bolt.Init(target.slot, neighbour);
                bolt.SetPositionFromSlots();
                bolt.HideParticle();
                bolt.Object.SetActive(false);
                target.neighbourBolts.Add(bolt);
            }
        }
    }
}
