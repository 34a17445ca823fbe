using Corvella.Framework;
using RepresentationSlot = VxMatch3.PopulateBoard.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>
    /// Finds ways to recolour a line of three so that one swap completes it: two of its cells and a neighbour of the
    /// third cell get one colour.
    /// </summary>
    public sealed class MatchBuilder
    {
        public readonly SlotCandidate[] candidates = [new(), new(), new()];

        /// <summary>The three ways to swap one cell of the line away.</summary>
        public readonly MatchPattern[] matchPatterns =
        [
            new(match1Index: 0, match2Index: 1, movingIndex: 2),
            new(match1Index: 1, match2Index: 2, movingIndex: 0),
            new(match1Index: 0, match2Index: 2, movingIndex: 1),
        ];

        public void Init(RepresentationSlot? a, RepresentationSlot? b, RepresentationSlot? c)
        {
            candidates[0].Init(a);
            candidates[1].Init(b);
            candidates[2].Init(c);
            foreach (MatchPattern pattern in matchPatterns)
            {
                pattern.Clear();
            }
        }

        public bool Find(MatchingCheck matchCheck, BoardRepresentation board, List<ItemColor> availableColors)
        {
            if (!CanBecomeMatch())
            {
                return false;
            }

            FillAvailableColorsForAllCandidates(matchCheck, board, availableColors);
            bool isFound = false;
            foreach (MatchPattern pattern in matchPatterns)
            {
                pattern.Find(candidates, board, matchCheck);
                isFound |= pattern.swipeSlot != null;
            }

            return isFound;
        }

        public void FillMatchesIn(List<Match> list)
        {
            foreach (MatchPattern pattern in matchPatterns)
            {
                if (pattern.isMatch)
                {
                    list.Add(new Match(pattern));
                }
            }
        }

        /// <summary>Whether two cells of the line can match, and the third can be swapped away.</summary>
        private bool CanBecomeMatch()
        {
            if (candidates[0].slot is not { } a || candidates[1].slot is not { } b || candidates[2].slot is not { } c)
            {
                return false;
            }

            return CanSwapAway(a, b, c) || CanSwapAway(b, a, c) || CanSwapAway(c, a, b);
        }

        private static bool CanSwapAway(
            RepresentationSlot moving,
            RepresentationSlot first,
            RepresentationSlot second
        ) => moving.canMove && first.canFormColorMatches && second.canFormColorMatches;

        /// <summary>Finds the colours that each cell can have, whatever new colours the other two get.</summary>
        private void FillAvailableColorsForAllCandidates(
            MatchingCheck matchCheck,
            BoardRepresentation board,
            List<ItemColor> availableColors
        )
        {
            // Cells that wait for a colour don't limit others.
            foreach (SlotCandidate candidate in candidates)
            {
                if (candidate.slot!.needsToBeGenerated)
                {
                    candidate.slot.isGenerated = false;
                }
            }

            foreach (SlotCandidate candidate in candidates)
            {
                if (!candidate.slot!.isFormingColorMatchesSuspended)
                {
                    candidate.FillAvailableColors(matchCheck, board, availableColors);
                }
            }

            foreach (SlotCandidate candidate in candidates)
            {
                candidate.slot!.isGenerated = candidate.originalIsGenerated;
            }
        }

        /// <summary>One cell of the line.</summary>
        public sealed class SlotCandidate
        {
            public RepresentationSlot? slot;
            public readonly List<ItemColor> availableColors = [];
            public ItemColor originalItemColor;
            public bool originalIsGenerated;

            public void Init(RepresentationSlot? slot)
            {
                this.slot = slot;
                availableColors.Clear();
                originalItemColor = slot?.itemColor ?? ItemColor.Unknown;
                originalIsGenerated = slot?.isGenerated ?? false;
            }

            public void FillAvailableColors(MatchingCheck matchCheck, BoardRepresentation board, List<ItemColor> colors)
            {
                bool hasFixedColor = !slot!.needsToBeGenerated;
                if (hasFixedColor)
                {
                    availableColors.Add(originalItemColor);
                    return;
                }

                matchCheck.Check(board, slot.position, colors);
                availableColors.AddRange(matchCheck.availableColors);
            }
        }

        /// <summary>One way to complete the line: two cells stay, and the third is swapped with a neighbour.</summary>
        public sealed class MatchPattern(int match1Index, int match2Index, int movingIndex)
        {
            public readonly List<RepresentationSlot> matching = [];
            public readonly List<ItemColor> availableColors = [];
            public readonly List<ItemColor> swipeSlotAvailableColors = [];
            public RepresentationSlot moving = null!;
            public RepresentationSlot? swipeSlot;

            public bool isMatch => swipeSlot != null && swipeSlotAvailableColors.Count > 0;

            public void Clear()
            {
                matching.Clear();
                availableColors.Clear();
                swipeSlotAvailableColors.Clear();
                swipeSlot = null;
            }

            public void Find(SlotCandidate[] candidates, BoardRepresentation board, MatchingCheck matchingCheck)
            {
                SlotCandidate first = candidates[match1Index];
                SlotCandidate second = candidates[match2Index];
                matching.Add(first.slot!);
                matching.Add(second.slot!);
                moving = candidates[movingIndex].slot!;
                VxUtil.Intersection(first.availableColors, second.availableColors, availableColors);
                if (moving.canFormColorMatches)
                {
                    // In this colour, the line would match before the swap.
                    availableColors.Remove(moving.itemColor);
                }

                if (availableColors.Count > 0 && moving.canMove)
                {
                    FindSwipeSlot(board, matchingCheck);
                }
            }

            private void FindSwipeSlot(BoardRepresentation board, MatchingCheck matchingCheck)
            {
                foreach (IntVector2 direction in IntVector2.upDownLeftRight)
                {
                    if (board.GetSlot(moving.position + direction) is not { } neighbour || !CanSwipe(neighbour))
                    {
                        continue;
                    }

                    FillSwipeSlotColors(neighbour, board, matchingCheck);
                    if (swipeSlotAvailableColors.Count > 0)
                    {
                        swipeSlot = neighbour;
                        return;
                    }
                }
            }

            private bool CanSwipe(RepresentationSlot neighbour) =>
                neighbour.canFormColorMatches
                && neighbour.canMove
                && !neighbour.IsBlockedTo(moving)
                && !matching.Contains(neighbour);

            private void FillSwipeSlotColors(
                RepresentationSlot neighbour,
                BoardRepresentation board,
                MatchingCheck matchingCheck
            )
            {
                if (neighbour.needsToBeGenerated)
                {
                    matchingCheck.Check(board, neighbour.position, availableColors);
                    swipeSlotAvailableColors.AddRange(matchingCheck.availableColors);
                }
                else if (availableColors.Contains(neighbour.itemColor))
                {
                    swipeSlotAvailableColors.Add(neighbour.itemColor);
                }
            }
        }

        /// <summary>
        /// A match that one swap can complete: three cells that need one colour, and the cell that is swapped away.
        /// </summary>
        public sealed class Match(MatchPattern pattern)
        {
            public readonly RepresentationSlot[] slots = [pattern.matching[0], pattern.matching[1], pattern.swipeSlot!];
            public readonly RepresentationSlot movingSlot = pattern.moving;
            public readonly ItemColor[] availableColor = [.. pattern.swipeSlotAvailableColors];

            public bool IsSharingSlotWith(Match other)
            {
                foreach (RepresentationSlot slot in slots)
                {
                    if (other.Contains(slot))
                    {
                        return true;
                    }
                }

                return other.Contains(movingSlot);
            }

            private bool Contains(RepresentationSlot slot) => slot == movingSlot || Array.IndexOf(slots, slot) >= 0;
        }
    }
}
