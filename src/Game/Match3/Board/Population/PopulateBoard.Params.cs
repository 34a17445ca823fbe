namespace VxMatch3;

public sealed partial class PopulateBoard
{
    /// <summary>The settings for choosing the colours of a board.</summary>
    public sealed class Params
    {
        public readonly List<ItemColor> availableColors = [];

        /// <summary>How many possible moves to create, at most.</summary>
        public int maxPotentialMatches = 4;
        public required RandomProvider randomProvider;
    }
}
