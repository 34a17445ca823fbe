namespace VxMatch3;

public sealed partial class Match3Goals
{
    /// <summary>How many items of a kind a board held at the start and how many have been collected.</summary>
    public sealed class ChipTypeCounter(ChipTypeDef chipTypeDef)
    {
        public readonly ChipTypeDef chipTypeDef = chipTypeDef;
        public int count;
        public int countAtStart;
    }
}
