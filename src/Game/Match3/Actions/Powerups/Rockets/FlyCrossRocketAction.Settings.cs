namespace VxMatch3;

public partial class FlyCrossRocketAction
{
    /// <summary>Where the rockets start, and how many rows and columns they clear.</summary>
    public struct FlyParams
    {
        private List<Chip>? bombChips_;

        public Match3Game game;
        public IntVector2 originPosition;
        public int rows;
        public int columns;

        /// <summary>Takes hold of all the paths at the start.</summary>
        public bool prelockAll;

        /// <summary>The rows follow after the columns.</summary>
        public bool useDelayBetweenRowsAndColumns;
        public bool isHavingCarpet;

        /// <summary>Lightning drawn by the drag preview.</summary>
        public Match3Game.InputAffectorExport? affectorExport;

        /// <summary>The powerups that were mixed; the effect removes them.</summary>
        public List<Chip> bombChips => bombChips_ ??= [];
    }

    /// <summary>The pauses between the rockets.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds by which the rows follow the columns.</summary>
        public float delayBetweenRowsAndColumns { get; set; } = 0.3f;

        /// <summary>Seconds for each cell between a line and the centre.</summary>
        public float delayForDistance { get; set; } = 0.05f;
    }
}
