namespace VxMatch3;

/// <content>The question where to use a powerup, and the player's answer.</content>
public sealed partial class PowerupPlacementHandler
{
    /// <summary>The powerup to use, and the callback that gets the answer.</summary>
    public record struct InitArguments
    {
        public PowerupsDB.PowerupDefinition powerup;
        public Match3Game game;
        public Action<PlacementCompleteArguments> onComplete;
    }

    /// <summary>The answer: the chosen cell, or that the player cancelled.</summary>
    public record struct PlacementCompleteArguments
    {
        public InitArguments initArguments;
        public bool isSuccess;
        public Slot? targetSlot;
        public readonly bool isCancel => !isSuccess;
    }
}
