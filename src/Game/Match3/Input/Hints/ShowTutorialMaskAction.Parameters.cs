namespace VxMatch3;

public sealed partial class ShowTutorialMaskAction
{
    /// <summary>The scripted move, and who is told when it was made and when the board has come to rest.</summary>
    public sealed class Parameters
    {
        public required LevelDefinition.TutorialMatch match { get; init; }

        public required Match3Game game { get; init; }

        public Action? onMiddle { get; init; }

        public Action? onEnd { get; init; }
    }
}
