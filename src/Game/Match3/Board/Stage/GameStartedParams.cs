namespace VxMatch3;

/// <summary>Handed to the <see cref="Match3GameListener"/> when a stage begins.</summary>
public sealed class GameStartedParams
{
    public GameScreen.StageState? stageState;
    public Match3Game? game;
}
