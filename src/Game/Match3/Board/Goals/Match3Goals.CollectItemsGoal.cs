namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>A goal to collect a number of items of one kind, or all that the board held at the start.</summary>
    public sealed class CollectItemsGoal : GoalBase
    {
        public ChipTypeDef chipTypeDef => ChipTypeDef.Create(config);

        public override int CountAtStart =>
            config.isCollectAllPresentAtStart ? Counter.countAtStart : config.collectCount;

        public override int RemainingCount => CountAtStart - Counter.count;

        private ChipTypeCounter Counter => goals.GetChipTypeCounter(chipTypeDef);

        public override bool IsComplete() => RemainingCount <= 0;

        public override bool IsPartOfGoal(ChipTypeDef def) => chipTypeDef.IsEqual(def);

        public override int ScoreForSlot(Slot slot)
        {
            if (
                config.chipType == ChipType.FallingGingerbreadMan
                || IsComplete()
                || !slot.IsCompatibleWithPickupGoal(chipTypeDef)
            )
            {
                return 0;
            }

            return config.chipType switch
            {
                ChipType.Chip => 1,
                ChipType.GrowingElementPiece => slot.chip is { hasGrowingElement: true } ? 1 : 2,
                _ => 2,
            };
        }
    }
}
