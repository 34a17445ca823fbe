namespace VxMatch3;

/// <content>The data exchanged between a board and the screen on which the player aims a powerup.</content>
public sealed partial class PowerupPlacementHandler
{
    /// <summary>The powerup to place, and the callback that gets its cell.</summary>
    public record struct InitArguments
    {
        public PowerupsDB.PowerupDefinition powerup;
        public Match3Game game;
        public Action<PlacementCompleteArguments> onComplete;
    }

    /// <summary>The cell that the player chose, or a cancellation.</summary>
    public record struct PlacementCompleteArguments
    {
        public InitArguments initArguments;
        public bool isSuccess;
        public Slot? targetSlot;
        public readonly bool isCancel => !isSuccess;
    }
}
