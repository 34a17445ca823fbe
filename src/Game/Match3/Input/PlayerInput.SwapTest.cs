using System.Numerics;
using Corvella.Framework;

namespace VxMatch3;

/// <content>Tests and previews the swap that a drag asks for.</content>
public sealed partial class PlayerInput
{
    /// <summary>Tests the swap with a neighbour, and previews the swap if it does anything.</summary>
    private void TrySwitchSlotsSimple(Slot? partner, IntVector2 partnerPosition)
    {
        bool isTestedAlready = partner is not null && partner == mouseParams.lastTestedSlotToSwitchWith;
        if (isTestedAlready)
        {
            return;
        }

        // The gesture's own locks must not prevent the swap.
        Slot first = mouseParams.firstHitSlot!;
        mainLock.SaveToTemporaryList();
        mainLock.UnlockAll();
        mouseParams.activeAffector?.ReleaseLocks();

        bool isPreviewing = TrySwitchSlotsSimpleInner(first, partner);
        if (isPreviewing)
        {
            DoSwipeParticlesBetweenSlots(first.position, partnerPosition);
            return;
        }

        // Show that the swap does nothing.
        game!.Play(VxSoundSystem.SFXType.ChipSwap);
        switch (mouseParams.state)
        {
            case MouseParams.State.CancelSwap:
                Cancel();
                game.TryShowSwitchNotPossible(first.position, partnerPosition);
                DoSwipeParticlesBetweenSlots(first.position, partnerPosition);
                break;
            case MouseParams.State.SwapToNothingActivated:
                Cancel();
                // The game moves the pieces back.
                game.TrySwitchSlots(first.position, partnerPosition, instant: false);
                DoSwipeParticlesBetweenSlots(first.position, partnerPosition);
                break;
            default:
                // The gesture goes on.
                mainLock.LockTemporaryListAndClear();
                mouseParams.activeAffector?.ApplyLocks();
                break;
        }
    }

    /// <summary>Previews a swap. Returns false if the swap is forbidden or does nothing.</summary>
    private bool TrySwitchSlotsSimpleInner(Slot first, Slot? partner)
    {
        if (partner is not null)
        {
            mouseParams.lastTestedSlotToSwitchWith = partner;
        }

        if (partner is null || IsSwapForbidden(first, partner))
        {
            bool isTapPossible = mouseParams.state == MouseParams.State.TapActivated;
            mouseParams.state = isTapPossible ? MouseParams.State.CancelSwap : MouseParams.State.SwapToNothingActivated;
            return false;
        }

        return TryPreviewSwap(first, partner);
    }

    /// <summary>Previews an allowed swap. Returns false if it makes no match and fires no powerup.</summary>
    private bool TryPreviewSwap(Slot first, Slot partner)
    {
        Chip? firstChip = first.chip;
        Chip? partnerChip = partner.chip;
        if (firstChip is null)
        {
            return false;
        }

        (Island? firstIsland, Island? partnerIsland) = IslandsAfterSwitch(first, partner);
        MixClass mix = mouseParams.mixClass;
        mix.Clear();
        mix.TryAdd(firstChip);
        mix.TryAdd(partnerChip);
        mainLock.LockSlot(first);
        bool isMatch = firstIsland is not null || partnerIsland is not null;
        if (!isMatch && mix.Count == 0)
        {
            mouseParams.state = MouseParams.State.SwapToNothingActivated;
            return false;
        }

        // A single disco ball needs a piece with a colour.
        Chip? discoBall = mix.Count == 1 ? mix.GetChip(ChipType.DiscoBall) : null;
        Chip? discoTarget = discoBall == firstChip ? partnerChip : firstChip;
        if (discoBall is not null && discoTarget is not { canFormColorMatches: true })
        {
            return false;
        }

        // The swap is decided.
        mouseParams.slotToSwitchWith = partner;
        mainLock.LockSlot(partner);
        mouseParams.state = MouseParams.State.SwapActivated;
        CompositeAffector.InitArguments arguments = new() { game = game! };
        if (mix.Count == 2)
        {
            arguments.AddSwipedSlot(first).SetMix(partner);
        }
        else if (discoBall is not null)
        {
            AddDiscoCombine(arguments, discoBall, discoTarget!);
        }
        else
        {
            SwitchForPreview(arguments, first, firstIsland, partner, partnerIsland);
        }

        StartPreview(arguments, VxSoundSystem.SFXType.ChipSwap);
        return true;
    }

    private static bool IsSwapForbidden(Slot first, Slot partner) =>
        partner.isSlotSwapSuspended
        || first.isSlotSwipingSuspended
        || first.isSlotSwipingSuspendedForSlot(partner)
        || first.isSwipeSuspendedTo(partner);

    /// <summary>The matches in the two cells after the swap. The second is null if it is the same match.</summary>
    private (Island? First, Island? Partner) IslandsAfterSwitch(Slot first, Slot partner)
    {
        mainLock.UnlockAll();

        // The pieces are exchanged only during the search.
        Slot.SwitchChips(first, partner, changePosition: false);
        Matches matches = findMatches.FindAllMatches();
        Island? firstIsland = matches.GetIsland(first.position);
        Island? partnerIsland = matches.GetIsland(partner.position);
        Slot.SwitchChips(first, partner, changePosition: false);
        return (firstIsland, partnerIsland == firstIsland ? null : partnerIsland);
    }

    private void AddDiscoCombine(CompositeAffector.InitArguments arguments, Chip discoBall, Chip target)
    {
        // The ball keeps its cell, so the move exchanges nothing.
        mouseParams.isSlotSwitched = true;
        CompositeAffector.SwipedSlot swiped = arguments.AddSwipedSlot(discoBall.lastConnectedSlot!);
        swiped.isDiscoCombine = true;
        swiped.mixSlot = target.lastConnectedSlot;
    }

    /// <summary>Exchanges the two pieces on the board, and adds the previews of their matches.</summary>
    private void SwitchForPreview(
        CompositeAffector.InitArguments arguments,
        Slot first,
        Island? firstIsland,
        Slot partner,
        Island? partnerIsland
    )
    {
        Slot.SwitchChips(first, partner, changePosition: true);
        first.ResetOffsetPosition();
        partner.ResetOffsetPosition();
        mouseParams.isSlotSwitched = true;
        AddMatch(arguments, first, firstIsland, partner, partnerIsland);
        AddMatch(arguments, partner, partnerIsland, first, firstIsland);
    }

    private void AddMatch(
        CompositeAffector.InitArguments arguments,
        Slot slot,
        Island? island,
        Slot otherSlot,
        Island? otherIsland
    )
    {
        CompositeAffector.SwipedSlot swiped = arguments.AddSwipedSlot(slot);
        swiped.SetMatch(island);
        swiped.cameFromPosition = otherSlot.position;
        swiped.SetOtherChipMatch(otherSlot, otherIsland);

        // The other pieces of the match must not fall before the move is made.
        mainLock.LockSlots(island?.allSlots);
    }

    private void DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to)
    {
        // The effect of a swipe to the right is rotated for the other directions.
        float angle = MathF.Atan2(to.y - from.y, to.x - from.x);
        Quaternion rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        game!.particles?.CreateParticles(
            game.LocalPositionOfCenter(from),
            Match3Particles.PositionType.ChipSwipeHorizontal,
            rotation
        );
    }
}
