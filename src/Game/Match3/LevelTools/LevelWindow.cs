using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Shows a level in a window while the automatic player plays it, and measures the frames.</summary>
public sealed class LevelWindow : IGameScreen
{
    private readonly Camera camera = new() { Background = Color.FromHex("#79CBEC") };

    /// <param name="level">Its tutorial is left out.</param>
    /// <param name="seed">The same seed gives the same pieces.</param>
    /// <param name="isAutomatic">The automatic player makes the moves; otherwise the pointer does.</param>
    public LevelWindow(LevelDefinition level, int seed, bool isAutomatic)
    {
        AssetStore assets = Host.Current.Assets;
        SceneObject board = BoardTemplate.Create();
        game = board.Get<Match3Game>()!;
        SceneObject root = new("Level")
        {
            Components =
            [
                camera,
                new SpriteRenderer { Sprite = assets.Load<Sprite>("board/game-background"), SortingOrder = -1000 },
            ],
            Children = [board, Ui.Node("Touch", UiBox.Middle(1080, 1920), inputHandler)],
        };
        Host.Current.Scenes.Kept.Add(root);

        LevelDefinition played = level.CloneWithoutTutorial();
        played.ExchangeBurriedElementsForSmallOnes();
        stageState.gameProgressList.Add(new GameScreen.GameProgress { game = game });
        game.Init(
            camera,
            this,
            new Match3GameParams
            {
                level = played,
                isAIPlayer = isAutomatic,
                setRandomSeed = true,
                randomSeed = seed,
            }
        );
        game.CreateBoard(played);
        stageState.goals.Add(game.goals);
        game.StartGame(new Match3Game.StartGameArguments(putBoosters: false));
    }

    public static void Show(LevelDefinition level, double seconds, string? pictureFolder)
    {
        using WindowHost host = Open(pictureFolder);
        LevelWindow window = new(level, seed: 1, isAutomatic: true);
        while (seconds > 0 && !window.isDone && !host.IsQuitting)
        {
            host.Run(Math.Min(seconds, 1));
            seconds--;
        }
    }

    /// <summary>Plays as fast as it can and prints what a frame costs.</summary>
    public static void Measure(LevelDefinition level, int seconds)
    {
        using WindowHost host = Open(null);
        LevelWindow window = new(level, seed: 1, isAutomatic: true);
        host.Run(2);
        GC.Collect();
        FrameCosts costs = new();
        for (int i = 0; i < seconds * GameClock.StepsPerSecond && !window.isDone; i++)
        {
            costs.Measure(host);
        }

        costs.Print();
    }

    public Match3Game game { get; }

    public InputHandler inputHandler { get; } = new();

    public GameScreen.StageState stageState { get; } = new();

    /// <summary>Where the game screen has its board: between the goals and the powerups.</summary>
    public (Vector3 Centre, Vector2 Size)? PlayArea => (new Vector3(0, 0.1f, 0), new Vector2(10.64f, 11.4f));

    public bool isDone { get; private set; }

    public void Match3GameCallback_OnGameWon(GameCompleteParams completeParams) => isDone = true;

    public void Match3GameCallback_OnGameOutOfMoves(GameCompleteParams completeParams) => isDone = true;

    public void OnBoardStuck(GameCompleteParams completeParams) => isDone = true;

    /// <summary>Where the window shows a cell, in its pixels.</summary>
    public Vector2 ScreenPosition(IntVector2 cell)
    {
        Vector3 screen = camera.WorldToScreen(game.boardContainer!.ToWorld(game.LocalPositionOfCenter(cell)));
        return new Vector2(screen.X, screen.Y);
    }

    public static WindowHost Open(string? pictureFolder) =>
        new(
            new WindowSettings { Title = "Corvella level", PictureFolder = pictureFolder },
            new MemoryFolder(),
            new Log(static entry => Console.WriteLine($"{entry.Level}: {entry.Text}")),
            seed: 1
        );
}
