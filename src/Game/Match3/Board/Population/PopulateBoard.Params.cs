namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>What a run may choose from.</summary>
    public sealed class Params
    {
        public readonly List<ItemColor> availableColors = [];

        /// <summary>How many would-be matches to plant.</summary>
        public int maxPotentialMatches = 4;
        public required RandomProvider randomProvider;
    }
}
