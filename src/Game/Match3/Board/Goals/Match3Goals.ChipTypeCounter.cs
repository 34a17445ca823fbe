namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>Counts the items of one kind on a board.</summary>
    public sealed class ChipTypeCounter(ChipTypeDef chipTypeDef)
    {
        public readonly ChipTypeDef chipTypeDef = chipTypeDef;

        /// <summary>The number of items collected so far.</summary>
        public int count;
        public int countAtStart;
    }
}
