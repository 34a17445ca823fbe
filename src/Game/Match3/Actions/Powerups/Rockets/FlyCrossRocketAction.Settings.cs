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

        /// <summary>Whether all paths are locked from the start.</summary>
        public bool prelockAll;

        /// <summary>Whether the rows start after the columns.</summary>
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
        /// <summary>Seconds by which the rows start after the columns.</summary>
        public float delayBetweenRowsAndColumns { get; set; } = 0.3f;

        /// <summary>Seconds by which a line starts later for each cell between it and the centre.</summary>
        public float delayForDistance { get; set; } = 0.05f;
    }
}
