namespace VxMatch3;

/// <summary>
/// A test run whose games are played one after another on the game screen. If the designer leaves a game, the run ends
/// with the results so far.
/// </summary>
internal sealed class SeenTestRun(LevelEditorVisualizer editor, int repeatTimes, Func<int> nextSeed)
    : ITestRun,
        Match3GameListener
{
    private readonly GameResults results = new() { levelName = editor.level?.name, repeats = repeatTimes };
    private bool isLeft;

    public float Progress => repeatTimes == 0 ? 1 : (float)results.gameResults.Count / repeatTimes;

    public GameResults? Poll()
    {
        if (isLeft || results.gameResults.Count >= repeatTimes)
        {
            return results;
        }

        if (!editor.isGamePlaying)
        {
            Match3GameParams game = editor.AutomaticGame(this, editor.humanVisibleDebug);
            game.setRandomSeed = true;
            game.randomSeed = nextSeed();
            editor.PlayGame(game);
        }

        return null;
    }

    public void Cancel() => isLeft = true;

    public void OnGameStarted(GameStartedParams startedParams) { }

    public void OnGameComplete(GameCompleteParams completeParams)
    {
        // The automatic player always gets more moves, so it only loses if the board is stuck. Otherwise the designer
        // has left the game.
        isLeft |= completeParams is { isWin: false, isStuck: false };
        if (!isLeft)
        {
            Match3Game game = completeParams.game!;
            results.gameResults.Add(
                new GameResults.GameResult
                {
                    randomSeed = game.initParams!.randomSeed,
                    numberOfMoves = completeParams.stageState!.userMovesCount,
                    isComplete = completeParams.isWin,
                    gameStats = game.board.gameStats,
                }
            );
        }

        editor.StopGame();
    }
}
