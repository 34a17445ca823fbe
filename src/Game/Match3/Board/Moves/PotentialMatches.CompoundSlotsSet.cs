using RepresentationSlot = VxMatch3.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

public sealed partial class PotentialMatches
{
    /// <summary>One possible swap, with every pattern that it completes.</summary>
    public sealed class CompoundSlotsSet
    {
        public readonly List<SlotsSet> slotsSets = [];

        /// <summary>The cell whose piece completes the patterns.</summary>
        public RepresentationSlot swipeSlot;

        /// <summary>
        /// The kinds of swaps, by the powerup that they create. <c>CompleatingGoals</c> stands for all swaps that
        /// advance a goal.
        /// </summary>
        public enum MatchType
        {
            Match = 0,
            DiscoBall = 1,
            Bomb = 2,
            Rocket = 3,
            SeekingMissle = 4,
            CompleatingGoals = 5,
        }

        /// <summary>The cell that the swiped piece moves to.</summary>
        public IntVector2 positionOfSlotMissingForMatch => slotsSets[0].positionOfSlotMissingForMatch;

        /// <summary>Whether the swap makes a line of five, which contains three patterns.</summary>
        public bool isDiscoBall =>
            CountOfType(ConnectionType.Horizontal) > 2 || CountOfType(ConnectionType.Vertical) > 2;

        public bool isBomb => CountOfType(ConnectionType.Horizontal) > 0 && CountOfType(ConnectionType.Vertical) > 0;

        /// <summary>Whether the swap makes a line of four, which contains two patterns.</summary>
        public bool isRocket => CountOfType(ConnectionType.Horizontal) > 1 || CountOfType(ConnectionType.Vertical) > 1;

        public bool isSeekingMissle => CountOfType(ConnectionType.Square) > 0;

        public MatchType matchType
        {
            get
            {
                if (isDiscoBall)
                {
                    return MatchType.DiscoBall;
                }

                if (isBomb)
                {
                    return MatchType.Bomb;
                }

                if (isRocket)
                {
                    return MatchType.Rocket;
                }

                return isSeekingMissle ? MatchType.SeekingMissle : MatchType.Match;
            }
        }

        /// <summary>The powerup that the swap creates, or <c>RandomChip</c> if it creates none.</summary>
        public ChipType createdPowerup =>
            matchType switch
            {
                MatchType.DiscoBall => ChipType.DiscoBall,
                MatchType.Bomb => ChipType.Bomb,
                // A rocket flies at right angles to the line that creates it.
                MatchType.Rocket => CountOfType(ConnectionType.Vertical) > 1
                    ? ChipType.HorizontalRocket
                    : ChipType.VerticalRocket,
                MatchType.SeekingMissle => ChipType.SeekingMissle,
                _ => ChipType.RandomChip,
            };

        /// <summary>Scores the swap. Call <see cref="Match3Goals.FillSlotData"/> first.</summary>
        public ActionScore GetActionScore(Match3Game game, Match3Goals goals)
        {
            int powerupsCreated = matchType == MatchType.Match ? 0 : 1;
            ActionScore score = new(goalsCount: 0, powerupsCreated, obstaclesDestroyed: 0);
            bool isHavingCarpet = HasCarpet(game);
            Slot? slotToSwipe = game.GetSlot(swipeSlot.position);
            foreach (SlotsSet set in slotsSets)
            {
                Slot? exchangeSlot = game.GetSlot(set.positionOfSlotMissingForMatch);
                score += goals.ActionScoreForDestroyingSwitchingSlots(
                    exchangeSlot,
                    slotToSwipe,
                    game,
                    isHavingCarpet,
                    includeNeighbours: true
                );
                foreach (RepresentationSlot cell in set.sameColorSlots)
                {
                    Slot? slot = game.GetSlot(cell.position);
                    score += goals.ActionScoreForDestroyingSlot(slot, game, isHavingCarpet, includeNeighbours: true);
                }
            }

            return score;
        }

        public bool HasCarpet(Match3Game game)
        {
            foreach (SlotsSet set in slotsSets)
            {
                if (set.HasCarpet(game))
                {
                    return true;
                }
            }

            return false;
        }

        public int CountOfType(ConnectionType type)
        {
            int count = 0;
            foreach (SlotsSet set in slotsSets)
            {
                if (set.connectionType == type)
                {
                    count++;
                }
            }

            return count;
        }

        public void Clear()
        {
            slotsSets.Clear();
            swipeSlot = default;
        }

        public void Add(SlotsSet set) => slotsSets.Add(set);

        /// <summary>Whether this swap also completes the given pattern. Only lines are accepted.</summary>
        public bool IsAcceptable(SlotsSet set) =>
            set.connectionType != ConnectionType.Square
            && set.itemColor == slotsSets[0].itemColor
            && set.positionOfSlotMissingForMatch == positionOfSlotMissingForMatch
            && set.SwipeSlotsContains(swipeSlot.position);

        public void CopyFrom(CompoundSlotsSet set)
        {
            slotsSets.Clear();
            slotsSets.AddRange(set.slotsSets);
            swipeSlot = set.swipeSlot;
        }
    }
}
