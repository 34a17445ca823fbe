using Corvella.Engine;

namespace VxMatch3;

/// <summary>Lets the automatic player play one stage many times, a game at a time on each core.</summary>
public sealed class LevelTrial(List<LevelDefinition> boards)
{
    /// <summary>Game time after the last move in which a board must come to rest or to its end; else it hangs.</summary>
    private const int MostSecondsPerMove = 15;

    private readonly List<LevelDefinition> boards = boards.ConvertAll(static board => board.CloneWithoutTutorial());

    /// <summary>An automatic game gets more moves whenever it runs out; after so many it is given up.</summary>
    public int MostMoves { get; init; } = 150;

    /// <summary>Every other move is made at random.</summary>
    public bool IsCasual { get; init; }

    public int Cores { get; init; } = Environment.ProcessorCount;

    /// <summary>Called at rest after every move of every game, with the game's seed, on the thread that plays it.</summary>
    public Action<Match3Game, int>? OnMoveSettled { get; set; }

    /// <summary>Called before every step of every game, with the game's seed, on the thread that plays it.</summary>
    public Action<Match3Game, int>? BeforeStep { get; set; }

    public GameResults Play(int games, int firstSeed = 1)
    {
        GameResults.GameResult[] results = new GameResults.GameResult[games];
        int next = -1;
        Thread[] threads = new Thread[Math.Min(games, Cores)];
        for (int i = 0; i < threads.Length; i++)
        {
            threads[i] = new Thread(PlayGames);
            threads[i].Start();
        }

        Array.ForEach(threads, thread => thread.Join());
        return new GameResults
        {
            levelName = boards[0].name,
            repeats = games,
            gameResults = [.. results],
        };

        void PlayGames()
        {
            using HeadlessHost host = new();
            for (int i = Interlocked.Increment(ref next); i < games; i = Interlocked.Increment(ref next))
            {
                results[i] = TryPlayGame(firstSeed + i);
            }
        }
    }

    private GameResults.GameResult TryPlayGame(int seed)
    {
        try
        {
            return PlayGame(seed);
        }
        catch (Exception problem)
        {
            return new GameResults.GameResult { randomSeed = seed, fault = problem.ToString() };
        }
    }

    /// <summary>Plays one game on the host of this thread.</summary>
    public GameResults.GameResult PlayGame(int seed)
    {
        using HeadlessStage stage = new(
            new Match3GameParams
            {
                levelsList = [.. boards],
                isAIPlayer = true,
                isAICasual = IsCasual,
                setRandomSeed = true,
                randomSeed = seed,
            }
        )
        {
            moveSettled = game => OnMoveSettled?.Invoke(game, seed),
        };
        string? fault = PlayToEnd(stage, seed, out int budget);
        return new GameResults.GameResult
        {
            randomSeed = seed,
            numberOfMoves = stage.stageState.userMovesCount,
            movesGained = stage.stageState.userMovesCount - budget,
            isComplete = stage.result is { isWin: true },
            gameStats = stage.game.board.gameStats,
            fault = fault,
        };
    }

    /// <summary>Answers what went wrong, if anything did, and the budget with which the moves would never have run out.</summary>
    private string? PlayToEnd(HeadlessStage stage, int seed, out int budget)
    {
        budget = 0;
        (Match3Game? Game, int Moves, int Settled) progress = default;
        int stepsOfMove = 0;
        while (stage.result == null && stage.stageState.userMovesCount - MovesGained(stage) <= MostMoves)
        {
            BeforeStep?.Invoke(stage.game, seed);
            int gained = MovesGained(stage);
            stage.Step();
            budget = Math.Max(budget, stage.stageState.userMovesCount - gained);
            Match3Board board = stage.game.board;
            if (progress != (stage.game, board.userMovesCount, board.lastSettledMove))
            {
                progress = (stage.game, board.userMovesCount, board.lastSettledMove);
                stepsOfMove = 0;
            }
            else if (stepsOfMove++ > MostSecondsPerMove * GameClock.StepsPerSecond)
            {
                return $"the board is busy for more than {MostSecondsPerMove} s";
            }
        }

        return stage.isStuck ? "no move is left" : null;
    }

    private static int MovesGained(HeadlessStage stage)
    {
        int gained = 0;
        foreach (GameScreen.GameProgress progress in stage.stageState.gameProgressList)
        {
            gained += progress.game.board.totalAdditionalMoves - progress.game.board.additionalMoves;
        }

        return gained;
    }
}
