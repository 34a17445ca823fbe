namespace VxMatch3;

public sealed partial class PowerupCombines
{
    /// <summary>One combining swap. Its effect is centred on the cell that is moved into.</summary>
    public sealed class PowerupCombine
    {
        public Slot powerupSlot = null!;
        public Slot exchangeSlot = null!;
        public readonly List<Slot> affectedSlotsList = [];

        public CombineType combineType
        {
            get
            {
                int missles = Count(ChipType.SeekingMissle);
                int rockets = Count(ChipType.HorizontalRocket) + Count(ChipType.VerticalRocket);
                int bombs = Count(ChipType.Bomb);
                int discoBalls = Count(ChipType.DiscoBall);
                int chips = Count(ChipType.Chip);
                return (missles, rockets, bombs, discoBalls, chips) switch
                {
                    (2, _, _, _, _) => CombineType.DoubleSeekingMissle,
                    (_, 2, _, _, _) => CombineType.DoubleRocket,
                    (_, _, 2, _, _) => CombineType.DoubleBomb,
                    (_, _, _, 2, _) => CombineType.DoubleDiscoBall,
                    (_, _, _, 1, 1) => CombineType.DiscoBallColor,
                    (1, _, _, 1, _) => CombineType.DiscoBallSeekingMissle,
                    (_, 1, _, 1, _) => CombineType.DiscoBallRocket,
                    (_, _, 1, 1, _) => CombineType.DiscoBallBomb,
                    (1, 1, _, _, _) => CombineType.RocketSeekingMissle,
                    (_, 1, 1, _, _) => CombineType.RocketBomb,
                    (1, _, 1, _, _) => CombineType.BombSeekingMissle,
                    _ => CombineType.Unknown,
                };
            }
        }

        /// <summary>The goals' cell data must be fresh (`Match3Goals.FillSlotData`).</summary>
        public ActionScore GetActionScore(Match3Game game, Match3Goals goals)
        {
            CombineType type = combineType;
            affectedSlotsList.Clear();
            ActionScore score = new(FillAffectedSlots(type, game, goals), 0, 0);
            bool isHavingCarpet = Match3Goals.CanCarpetSpreadFromAny(affectedSlotsList);
            foreach (Slot slot in affectedSlotsList)
            {
                score += goals.ActionScoreForDestroyingSlot(
                    slot,
                    game,
                    isHavingCarpet,
                    includeNeighbours: type == CombineType.DiscoBallColor
                );
            }

            return score;
        }

        /// <summary>Collects the cells that the combination would hit; returns the goals it reaches beside them.</summary>
        private int FillAffectedSlots(CombineType type, Match3Game game, Match3Goals goals)
        {
            IntVector2 centre = exchangeSlot.position;
            switch (type)
            {
                case CombineType.DoubleSeekingMissle:
                    affectedSlotsList.AddRange(game.GetAreaOfEffect(ChipType.SeekingMissle, centre));
                    return 3;
                case CombineType.DoubleRocket:
                    affectedSlotsList.AddRange(game.GetCross(centre, 0));
                    return 0;
                case CombineType.DoubleBomb:
                    affectedSlotsList.AddRange(game.GetArea(centre, 3));
                    return 0;
                case CombineType.RocketBomb:
                    affectedSlotsList.AddRange(game.GetCross(centre, 1));
                    return 0;
                case CombineType.DoubleDiscoBall:
                    affectedSlotsList.AddRange(game.GetAllPlayingSlots());
                    return 0;
                case CombineType.DiscoBallColor:
                    FillSlotsOfExchangedColor(game);
                    return 0;
                case CombineType.DiscoBallSeekingMissle:
                case CombineType.DiscoBallRocket:
                case CombineType.DiscoBallBomb:
                    return FillSlotsOfReplacedPieces(type, game);
                case CombineType.RocketSeekingMissle:
                case CombineType.BombSeekingMissle:
                    FillSlotsOfCarriedPowerup(game, goals);
                    return 0;
                default:
                    return 0;
            }
        }

        private void FillSlotsOfExchangedColor(Match3Game game)
        {
            if (exchangeSlot.chip is { canFormColorMatches: true } chip)
            {
                affectedSlotsList.AddRange(game.SlotsInDiscoBallDestroy(chip.itemColor, replaceWithBombs: false));
            }
        }

        private int FillSlotsOfReplacedPieces(CombineType type, Match3Game game)
        {
            ItemColor color = game.BestItemColorForDiscoBomb(replaceWithBombs: true);
            List<Slot> replaced = game.SlotsInDiscoBallDestroy(color, replaceWithBombs: true);
            for (int i = 0; i < replaced.Count; i++)
            {
                ChipType powerup = type switch
                {
                    CombineType.DiscoBallSeekingMissle => ChipType.SeekingMissle,
                    CombineType.DiscoBallBomb => ChipType.Bomb,
                    _ => i % 2 == 0 ? ChipType.HorizontalRocket : ChipType.VerticalRocket,
                };
                affectedSlotsList.AddRange(game.GetAreaOfEffect(powerup, replaced[i].position));
            }

            return type == CombineType.DiscoBallSeekingMissle ? replaced.Count : 0;
        }

        private void FillSlotsOfCarriedPowerup(Match3Game game, Match3Goals goals)
        {
            affectedSlotsList.AddRange(game.GetAreaOfEffect(ChipType.SeekingMissle, exchangeSlot.position));
            List<Slot> targets = goals.BestSlotsForSeekingMissle(game, exchangeSlot);
            if (targets.Count > 0)
            {
                affectedSlotsList.AddRange(game.GetAreaOfEffect(CarriedPowerup, targets[0].position));
            }
        }

        private ChipType CarriedPowerup
        {
            get
            {
                if (Count(ChipType.HorizontalRocket) > 0)
                {
                    return ChipType.HorizontalRocket;
                }

                return Count(ChipType.VerticalRocket) > 0 ? ChipType.VerticalRocket : ChipType.Bomb;
            }
        }

        private int Count(ChipType chipType) => CountIn(powerupSlot, chipType) + CountIn(exchangeSlot, chipType);

        private static int CountIn(Slot slot, ChipType chipType) => slot.chip?.chipType == chipType ? 1 : 0;
    }
}
