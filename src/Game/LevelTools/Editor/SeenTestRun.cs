namespace VxMatch3;

/// <summary>A test on the game screen, one game after another. Leaving a game ends it with those that were finished.</summary>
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
            (game.setRandomSeed, game.randomSeed) = (true, nextSeed());
            editor.PlayGame(game);
        }

        return null;
    }

    public void Cancel() => isLeft = true;

    public void OnGameStarted(GameStartedParams startedParams) { }

    public void OnGameComplete(GameCompleteParams completeParams)
    {
        // The automatic player gets more moves whenever it needs them: it loses only a board that is stuck.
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
