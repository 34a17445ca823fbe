namespace VxMatch3;

/// <content>What passes between a board and the screen on which a powerup is aimed.</content>
public sealed partial class PowerupPlacementHandler
{
    /// <summary>The powerup that is to be placed, and who waits for its cell.</summary>
    public record struct InitArguments
    {
        public PowerupsDB.PowerupDefinition powerup;
        public Match3Game game;
        public Action<PlacementCompleteArguments> onComplete;
    }

    /// <summary>The cell that the player chose, or that the powerup was taken back.</summary>
    public record struct PlacementCompleteArguments
    {
        public InitArguments initArguments;
        public bool isSuccess;
        public Slot? targetSlot;
        public readonly bool isCancel => !isSuccess;
    }
}
