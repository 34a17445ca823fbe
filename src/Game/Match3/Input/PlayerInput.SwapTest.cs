using System.Numerics;
using Corvella.Framework;

namespace VxMatch3;

/// <content>Tests what a drag to a neighbour does, and previews it.</content>
public sealed partial class PlayerInput
{
    /// <summary>
    /// Tests the swap with a neighbour, and starts its preview. The move itself is made in <see cref="OnMouseUp"/>.
    /// </summary>
    private void TrySwitchSlotsSimple(Slot? partner, IntVector2 partnerPosition)
    {
        bool isTestedAlready = partner is not null && partner == mouseParams.lastTestedSlotToSwitchWith;
        if (isTestedAlready)
        {
            return;
        }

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
                game.TrySwitchSlots(first.position, partnerPosition, instant: false);
                DoSwipeParticlesBetweenSlots(first.position, partnerPosition);
                break;
            default:
                mainLock.LockTemporaryListAndClear();
                mouseParams.activeAffector?.ApplyLocks();
                break;
        }
    }

    /// <summary>Starts the preview of a swap; returns false if the swap is forbidden or does nothing.</summary>
    private bool TrySwitchSlotsSimpleInner(Slot first, Slot? partner)
    {
        mouseParams.lastTestedSlotToSwitchWith = partner ?? mouseParams.lastTestedSlotToSwitchWith;
        if (partner is null || IsSwapForbidden(first, partner))
        {
            mouseParams.state =
                mouseParams.state == MouseParams.State.TapActivated
                    ? MouseParams.State.CancelSwap
                    : MouseParams.State.SwapToNothingActivated;
            return false;
        }

        return TryPreviewSwap(first, partner);
    }

    /// <summary>
    /// Starts the preview of a swap; returns false if the swap neither makes a match nor sets off a powerup.
    /// </summary>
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

        Chip? discoBall = mix.Count == 1 ? mix.GetChip(ChipType.DiscoBall) : null;
        Chip? discoTarget = discoBall == firstChip ? partnerChip : firstChip;
        if (discoBall is not null && discoTarget is not { canFormColorMatches: true })
        {
            return false;
        }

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

    /// <summary>
    /// The matches that the swap would make in the two cells; the second is null if both cells are in one match.
    /// </summary>
    private (Island? First, Island? Partner) IslandsAfterSwitch(Slot first, Slot partner)
    {
        mainLock.UnlockAll();
        Slot.SwitchChips(first, partner, changePosition: false);
        Matches matches = findMatches.FindAllMatches();
        Island? firstIsland = matches.GetIsland(first.position);
        Island? partnerIsland = matches.GetIsland(partner.position);
        Slot.SwitchChips(first, partner, changePosition: false);
        return (firstIsland, partnerIsland == firstIsland ? null : partnerIsland);
    }

    private void AddDiscoCombine(CompositeAffector.InitArguments arguments, Chip discoBall, Chip target)
    {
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

        // The other pieces of the match must not fall on before the move is made.
        mainLock.LockSlots(island?.allSlots);
    }

    private void DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to)
    {
        float angle = MathF.Atan2(to.y - from.y, to.x - from.x);
        Quaternion rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        game!.particles?.CreateParticles(
            game.LocalPositionOfCenter(from),
            Match3Particles.PositionType.ChipSwipeHorizontal,
            rotation
        );
    }
}
