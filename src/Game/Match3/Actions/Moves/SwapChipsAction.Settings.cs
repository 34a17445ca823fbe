using Corvella.Engine;

namespace VxMatch3;

public partial class SwapChipsAction
{
    /// <summary>The two cells, and where their pieces slide to.</summary>
    public struct SwapChipsParams
    {
        public Match3Game game;
        public Slot slot1;
        public Slot slot2;

        /// <summary>Whether the pieces move to the two positions given here instead of to each other's cells.</summary>
        public bool moveToSpecificPos;
        public IntVector2 positionToMoveSlot1;
        public IntVector2 positionToMoveSlot2;
        public Action? onComplete;

        /// <summary>Whether the pieces move to each other's cells; if not, each goes back to its own.</summary>
        public bool switchSlots;

        /// <summary>Whether the second piece is hidden until the first one has arrived.</summary>
        public bool scaleDownChip2;

        public readonly void CallOnComplete() => onComplete?.Invoke();
    }

    /// <summary>How two pieces slide past each other.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds that the exchange takes.</summary>
        public float duration { get; set; }

        /// <summary>How far a piece has come along its way; may overshoot.</summary>
        public Curve? moveCurve { get; set; }
        public Curve? scaleCurve { get; set; }

        /// <summary>Brightness of both pieces while they move.</summary>
        public float brightness { get; set; } = 2;
    }
}
