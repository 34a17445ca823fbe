namespace VxMatch3;

/// <summary>How a board ended, and with it perhaps the stage.</summary>
public sealed class GameCompleteParams
{
    public bool isWin;
    public GameScreen.StageState? stageState;
    public Match3Game? game;
}
