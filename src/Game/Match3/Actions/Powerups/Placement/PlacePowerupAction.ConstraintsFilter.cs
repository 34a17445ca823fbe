namespace VxMatch3;

public partial class PlacePowerupAction
{
    /// <summary>Finds cells where a powerup may go; missing cells are left out.</summary>
    public static class ConstraintsFilter
    {
        /// <summary>Cells that hold a plain coloured piece.</summary>
        public static List<Slot> GetSlotsThatCanBeReplacedWithPowerup(IReadOnlyList<Slot?> slots) =>
            Select(slots, static slot => slot.chip is { chipType: ChipType.Chip });

        /// <summary>Cells that have a neighbour to swap a disco ball with.</summary>
        public static List<Slot> GetSwappableSlotsForDiscoBomb(IReadOnlyList<Slot?> slots) =>
            Select(
                slots,
                static slot => !slot.isSlotSwapSuspended && !slot.isPowerupReplacementSuspended && HasSwapPartner(slot)
            );

        /// <summary>Cells where a powerup can be set off by a tap.</summary>
        public static List<Slot> GetTappableSlots(IReadOnlyList<Slot?> slots) =>
            Select(slots, static slot => !slot.isTapToActivateSuspended && !slot.isPowerupReplacementSuspended);

        /// <summary>Despite the name: cells whose content a powerup may replace.</summary>
        public static List<Slot> GetNoPowerupPlacementSlots(IReadOnlyList<Slot?> slots) =>
            Select(slots, static slot => !slot.isPowerupReplacementSuspended);

        /// <summary>
        /// Cells where a powerup destroys no pickup, which would then never be counted, and no coins. Cells with a pot,
        /// a hat or a gap are left out too: the powerup could never leave them.
        /// </summary>
        public static List<Slot> GetSlotsWithoutLoss(IReadOnlyList<Slot?> slots) =>
            Select(
                slots,
                static slot => !HoldsPickup(slot) && !IsFilledByElement(slot) && slot.chip is not { carriesCoins: > 0 }
            );

        private static bool HasSwapPartner(Slot slot)
        {
            foreach (Slot neighbour in slot.neigbourSlots)
            {
                bool isPartner = neighbour.chip is { canFormColorMatches: true } or { isPowerup: true };
                if (isPartner && !neighbour.isSlotSwapSuspended)
                {
                    return true;
                }
            }

            return false;
        }

        private static bool HoldsPickup(Slot slot) =>
            slot.chip is { isPickupElement: true } or { isFallingPickupElement: true };

        private static bool IsFilledByElement(Slot slot)
        {
            foreach (SlotComponent component in slot.components)
            {
                bool isFilling =
                    component.isPreventingOtherChipsToFallIntoSlot || component.isCreatePowerupWithThisSlotSuspended;
                if (component is not Chip && isFilling)
                {
                    return true;
                }
            }

            return false;
        }

        private static List<Slot> Select(IReadOnlyList<Slot?> slots, Predicate<Slot> passes)
        {
            List<Slot> selected = [];
            foreach (Slot? slot in slots)
            {
                if (slot is not null && passes(slot))
                {
                    selected.Add(slot);
                }
            }

            return selected;
        }
    }
}
