using Corvella.Framework;

namespace VxMatch3;

/// <summary>Previews a disco ball's blast: lightning to every piece of one colour.</summary>
public sealed class DiscoChipAffector : DiscoPreview
{
    /// <summary>Previews a ball that is swapped with a piece, and hits all pieces of the same colour.</summary>
    public void Init(Slot originSlot, Slot otherSlot, Match3Game game)
    {
        ItemColor itemColor = otherSlot.chip?.itemColor ?? ItemColor.Unknown;
        List<Slot> targetSlots = game.SlotsThatCanParticipateInDiscoBallAffectedArea(
            itemColor,
            replaceWithBombs: false
        );
        Init(originSlot, otherSlot, game, targetSlots, itemColor);
    }

    /// <summary>Previews a ball that was hit, and has already picked its targets.</summary>
    public void Init(Slot originSlot, Match3Game game, List<Slot> targetSlots, ItemColor itemColor) =>
        Init(originSlot, otherSlot: null, game, targetSlots, itemColor);

    protected override void OnTargetUpdate(BoltSlot target, bool isReached)
    {
        foreach (LightingBolt bolt in target.neighbourBolts)
        {
            bolt.Object.SetActive(isReached);
        }
    }

    private void Init(Slot originSlot, Slot? otherSlot, Match3Game game, List<Slot> targetSlots, ItemColor itemColor)
    {
        globalLock.isSlotGravitySuspended = true;
        globalLock.isChipGeneratorSuspended = true;
        Start(game, originSlot, otherSlot, targetSlots);
        foreach (BoltSlot target in targets)
        {
            AddNeighbourBolts(target);
        }

        ShowSaucer(ChipType.Chip, itemColor);

        // A swiped ball bursts sooner than a ball that was hit, so its sound is shorter.
        bool isSwiped = otherSlot is not null;
        game.Play(VxSoundSystem.SFXType.DiscoBallElectricity, variationIndex: isSwiped ? 1 : 0);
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
