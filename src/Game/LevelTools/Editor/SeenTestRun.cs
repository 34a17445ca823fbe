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
    private bool isCancelled;

    public float Progress => repeatTimes == 0 ? 1 : (float)results.gameResults.Count / repeatTimes;

    public GameResults? Poll()
    {
        bool isComplete = results.gameResults.Count >= repeatTimes;
        if (isCancelled || isComplete)
        {
            return results;
        }

        if (!editor.isGamePlaying)
        {
            Match3GameParams gameParams = editor.AutomaticGame(listener: this, isWatched: editor.humanVisibleDebug);
            gameParams.setRandomSeed = true;
            gameParams.randomSeed = nextSeed();
            editor.PlayGame(gameParams);
        }

        return null;
    }

    public void Cancel() => isCancelled = true;

    public void OnGameStarted(GameStartedParams startedParams) { }

    public void OnGameComplete(GameCompleteParams completeParams)
    {
        // The automatic player always gets more moves, so a game ends only if it is won, stuck or left.
        bool hasDesignerLeft = completeParams is { isWin: false, isStuck: false };
        if (hasDesignerLeft)
        {
            isCancelled = true;
        }

        if (!isCancelled)
        {
            Match3Game game = completeParams.game!;
            GameResults.GameResult result = new()
            {
                randomSeed = game.initParams!.randomSeed,
                numberOfMoves = completeParams.stageState!.userMovesCount,
                isComplete = completeParams.isWin,
                gameStats = game.board.gameStats,
            };
            results.gameResults.Add(result);
        }

        editor.StopGame();
    }
}
