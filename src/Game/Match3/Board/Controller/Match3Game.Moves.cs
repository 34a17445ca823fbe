namespace VxMatch3;

public sealed partial class Match3Game
{
    public bool TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant) =>
        TrySwitchSlots(
            new SwitchSlotsArguments
            {
                pos1 = pos1,
                pos2 = pos2,
                instant = instant,
            }
        );

    public bool TrySwitchSlots(Slot? slot1, Slot? slot2, bool instant) =>
        slot1 != null && slot2 != null && TrySwitchSlots(slot1.position, slot2.position, instant);

    /// <summary>Starts the player's swap of two neighbouring cells, or shows that it isn't allowed.</summary>
    public bool TrySwitchSlots(SwitchSlotsArguments arguments)
    {
        Slot? start = GetSlot(arguments.pos1);
        if (start == null || isUserInteractionSuspended)
        {
            return false;
        }

        Slot? target = GetSlot(arguments.pos2);
        if (target == null || !CanSwitch(start, target))
        {
            // After the preview has exchanged the pieces, the shake would move the wrong piece.
            if (!arguments.isAlreadySwitched)
            {
                TryShowSwitchNotPossible(arguments);
            }

            return false;
        }

        RecordSwap(start, target);
        board.matchCounter.OnUserMadeMove();
        SwapToMatchAction action = new();
        action.Init(
            new SwapToMatchAction.SwapActionProperties
            {
                slot1 = start,
                slot2 = target,
                isInstant = arguments.instant,
                bolts = arguments.bolts,
                switchSlotsArgument = arguments,
            }
        );
        board.actionManager.AddAction(action);
        return true;
    }

    /// <summary>Fires the powerup in a cell that the player taps. A tap on another piece is only recorded.</summary>
    public void TapOnSlot(IntVector2 position, SwapParams? swapParams)
    {
        Slot? slot = GetSlot(position);
        if (isUserInteractionSuspended || slot == null || slot.isTapToActivateSuspended)
        {
            return;
        }

        Chip? chip = slot.chip;
        if (chip == null)
        {
            return;
        }

        board.gameStats.moves.Add(
            new GameStats.Move(position, position, GameStats.MoveType.PowerupTap, board.currentFrameIndex)
        );
        if (chip.isPowerup)
        {
            board.gameStats.powerupsUsedByTap++;
        }

        if (chip.canBeTappedToActivate)
        {
            slot.OnDestroySlot(new SlotDestroyParams { isFromTap = true, swapParams = swapParams });
        }
    }

    public void TryShowSwitchNotPossible(IntVector2 pos1, IntVector2 pos2) =>
        TryShowSwitchNotPossible(new SwitchSlotsArguments { pos1 = pos1, pos2 = pos2 });

    public void TryShowSwitchNotPossible(SwitchSlotsArguments arguments)
    {
        Slot? slot = GetSlot(arguments.pos1);
        if (slot == null || !CanStartSwipe(slot))
        {
            return;
        }

        bool isTargetHeld = GetSlot(arguments.pos2) is { isSlotGravitySuspendedByComponent: true };
        ShowSwapNotPossibleAction action = new();
        action.Init(
            new ShowSwapNotPossibleAction.SwapChipsParams
            {
                game = this,
                slot1 = slot,
                positionToMoveSlot1 = arguments.pos2,
                wobble = isTargetHeld,
            }
        );
        board.actionManager.AddAction(action);
    }

    private static bool CanStartSwipe(Slot slot) =>
        !slot.isSlotMatchingSuspended && !slot.isSlotGravitySuspended && !slot.isSlotSwipingSuspended;

    private static bool CanSwitch(Slot start, Slot target)
    {
        // PlayerInput has already checked isSlotSwapSuspended of the start cell.
        if (!CanStartSwipe(start) || target.isSlotSwapSuspended)
        {
            return false;
        }

        bool isForbiddenByTutorial = start.isSlotSwipingSuspendedForSlot(target);
        bool isBlockedByWall = start.isSwipeSuspendedTo(target);
        return !isForbiddenByTutorial && !isBlockedByWall;
    }

    private void RecordSwap(Slot start, Slot target)
    {
        SwapToMatchAction.PowerupList powerups = new();
        powerups.Add(start.chip);
        powerups.Add(target.chip);

        GameStats.MoveType moveType = GameStats.MoveType.Match;
        if (powerups.isMixingPowerups)
        {
            moveType = GameStats.MoveType.PowerupMix;
            board.gameStats.powerupsMixed++;
        }
        else if (powerups.isActivatingPowerup)
        {
            moveType = GameStats.MoveType.PowerupActivation;
            board.gameStats.powerupsUsedBySwipe++;
        }

        board.gameStats.moves.Add(
            new GameStats.Move(start.position, target.position, moveType, board.currentFrameIndex)
        );
    }

    /// <summary>A swap that the player asks for, with the effects that the drag preview has already shown.</summary>
    public struct SwitchSlotsArguments
    {
        public IntVector2 pos1;
        public IntVector2 pos2;
        public bool instant;
        public List<LightingBolt>? bolts;

        /// <summary>How long the drag preview ran, in seconds.</summary>
        public float affectorDuration;

        /// <summary>Whether the preview has already exchanged the two pieces.</summary>
        public bool isAlreadySwitched;
        public InputAffectorExport? affectorExport_;

        public InputAffectorExport affectorExport => affectorExport_ ??= new InputAffectorExport();

        public readonly void Clear() => affectorExport_?.Clear();
    }
}
