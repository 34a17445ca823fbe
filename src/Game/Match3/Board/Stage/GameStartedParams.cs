namespace VxMatch3;

/// <summary>Tells who started a stage that play has begun.</summary>
public sealed class GameStartedParams
{
    public GameScreen.StageState? stageState;
    public Match3Game? game;
}
