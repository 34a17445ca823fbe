namespace VxMatch3;

public sealed partial class ShowTutorialMaskAction
{
    /// <summary>The scripted move, and what to call afterwards.</summary>
    public sealed class Parameters
    {
        public required LevelDefinition.TutorialMatch match { get; init; }

        public required Match3Game game { get; init; }

        /// <summary>Called when the player has made the move.</summary>
        public Action? onMiddle { get; init; }

        /// <summary>Called when the board has come to rest after the move.</summary>
        public Action? onEnd { get; init; }
    }
}
