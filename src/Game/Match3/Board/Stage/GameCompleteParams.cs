namespace VxMatch3;

/// <summary>How a board ended.</summary>
public sealed class GameCompleteParams
{
    public bool isWin;
    public GameScreen.StageState? stageState;
    public Match3Game? game;

    /// <summary>Whether the board was lost because no possible move was left, which costs no life.</summary>
    public bool isStuck;
}
