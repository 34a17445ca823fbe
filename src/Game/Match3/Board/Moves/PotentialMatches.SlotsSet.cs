using RepresentationSlot = VxMatch3.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

public sealed partial class PotentialMatches
{
    /// <summary>One pattern in the search: three cells in a line, or a 2x2 square.</summary>
    public sealed class SlotsSet
    {
        /// <summary>The cells of the most frequent colour: more than three if a long line already matches.</summary>
        public readonly List<RepresentationSlot> sameColorSlots = [];
        public readonly List<RepresentationSlot> differentColorSlots = [];

        /// <summary>The cells whose pieces can be swapped in to complete the pattern.</summary>
        public readonly List<RepresentationSlot> slotsThatCanSwipeToMatch = [];

        /// <summary>Despite its name, only those cells whose pieces can match.</summary>
        public readonly List<RepresentationSlot> allSlots = [];
        public readonly List<ColorCount> colorCount = [];
        public ConnectionType connectionType;

        /// <summary>Whether the pattern matches without a swap.</summary>
        public bool isMatch => sameColorSlots.Count >= 3 && differentColorSlots.Count == 0;

        /// <summary>Whether a single piece must be replaced, and can be moved.</summary>
        public bool isPotentialMatch =>
            sameColorSlots.Count >= 2 && differentColorSlots.Count == 1 && differentColorSlots[0].canMove;

        public bool isMatchWhenSwipe => slotsThatCanSwipeToMatch.Count > 0;

        /// <summary>The cell whose piece must be replaced.</summary>
        public IntVector2 positionOfSlotMissingForMatch => differentColorSlots[0].position;

        public ItemColor itemColor => sameColorSlots.Count > 0 ? sameColorSlots[0].itemColor : ItemColor.Unknown;

        public ColorCount DominantColorCount()
        {
            colorCount.Clear();
            foreach (RepresentationSlot slot in allSlots)
            {
                IncrementColorCount(slot.itemColor);
            }

            ColorCount dominant = default;
            foreach (ColorCount count in colorCount)
            {
                if (count.count > dominant.count)
                {
                    dominant = count;
                }
            }

            return dominant;
        }

        public bool HasCarpet(Match3Game game)
        {
            foreach (RepresentationSlot cell in allSlots)
            {
                bool canCarpetSpread = game.GetSlot(cell.position) is { canCarpetSpreadFromHere: true };
                // Swipe cells are never in the pattern: the second condition always holds.
                if (canCarpetSpread && !SwipeSlotsContains(cell.position))
                {
                    return true;
                }
            }

            return false;
        }

        public void Clear(ConnectionType connectionType)
        {
            sameColorSlots.Clear();
            differentColorSlots.Clear();
            slotsThatCanSwipeToMatch.Clear();
            allSlots.Clear();
            colorCount.Clear();
            this.connectionType = connectionType;
        }

        public void CopyFrom(SlotsSet set)
        {
            Clear(set.connectionType);
            sameColorSlots.AddRange(set.sameColorSlots);
            differentColorSlots.AddRange(set.differentColorSlots);
            slotsThatCanSwipeToMatch.AddRange(set.slotsThatCanSwipeToMatch);
            allSlots.AddRange(set.allSlots);
            colorCount.AddRange(set.colorCount);
        }

        /// <summary>Adds a cell. If its piece can't match, the cell counts as one of a different colour.</summary>
        public void AddToAllSlots(in RepresentationSlot slot)
        {
            List<RepresentationSlot> list = slot.canFormColorMatches ? allSlots : differentColorSlots;
            list.Add(slot);
        }

        public void SortSlotsUsingDominantColor()
        {
            ItemColor dominant = DominantColorCount().color;
            foreach (RepresentationSlot slot in allSlots)
            {
                List<RepresentationSlot> list = slot.itemColor == dominant ? sameColorSlots : differentColorSlots;
                list.Add(slot);
            }
        }

        /// <summary>Adds a cell of a matching line. The first sets the colour.</summary>
        public void AddSlot(in RepresentationSlot slot)
        {
            bool isFirst = sameColorSlots.Count == 0;
            bool hasSameColor = slot.canFormColorMatches && slot.itemColor == itemColor;
            List<RepresentationSlot> list = isFirst || hasSameColor ? sameColorSlots : differentColorSlots;
            list.Add(slot);
        }

        public bool MatchingSlotsContains(IntVector2 position) => Contains(sameColorSlots, position);

        public bool SwipeSlotsContains(IntVector2 position) => Contains(slotsThatCanSwipeToMatch, position);

        private static bool Contains(List<RepresentationSlot> slots, IntVector2 position)
        {
            foreach (RepresentationSlot slot in slots)
            {
                if (slot.position == position)
                {
                    return true;
                }
            }

            return false;
        }

        private void IncrementColorCount(ItemColor color)
        {
            for (int i = 0; i < colorCount.Count; i++)
            {
                if (colorCount[i].color == color)
                {
                    colorCount[i] = new ColorCount(color, colorCount[i].count + 1);
                    return;
                }
            }

            colorCount.Add(new ColorCount(color, 1));
        }

        public readonly record struct ColorCount(ItemColor color, int count);
    }
}
