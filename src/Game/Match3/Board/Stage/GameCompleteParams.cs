namespace VxMatch3;

/// <summary>How a board ended, and with it perhaps the stage.</summary>
public sealed class GameCompleteParams
{
    public bool isWin;
    public GameScreen.StageState? stageState;
    public Match3Game? game;

    /// <summary>Lost because no move could be made any more, which costs no life.</summary>
    public bool isStuck;
}
