using System.Numerics;
using Corvella;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Opens single levels on the game's own screen, to look at them and to measure their frames.</summary>
public static class LevelWindow
{
    /// <summary>Until the level stands on the screen, and until its board may be touched.</summary>
    private const int StepsToOpen = 60;

    public static WindowHost Open(string? pictureFolder) =>
        new(
            new WindowSettings
            {
                Title = "Corvella level",
                PictureFolder = pictureFolder,
                Size = (540, 960),
            },
            new MemoryFolder(),
            new Log(static entry => Console.WriteLine($"{entry.Level}: {entry.Text}")),
            seed: 1
        );

    /// <param name="host">Has no scene yet.</param>
    /// <param name="level">Its tutorial is left out.</param>
    /// <param name="isAutomatic">The automatic player makes the moves; otherwise the pointer does.</param>
    public static Match3Game ShowLevel(Host host, LevelDefinition level, bool isAutomatic) =>
        Show(host, level.CloneWithoutTutorial(), isAutomatic);

    /// <summary>Shows a level as a player first meets it, scripted moves and all.</summary>
    public static Match3Game ShowLesson(Host host, LevelDefinition level) => Show(host, level, isAutomatic: false);

    private static Match3Game Show(Host host, LevelDefinition level, bool isAutomatic)
    {
        GameAssets.DefineIn(host.Assets);
        MainScene.DefineIn(host.Scenes, Task.CompletedTask);
        host.Scenes.Load(MainScene.Name);
        Step(host, StepsToOpen);
        NavigationManager screens = NavigationManager.instance!;
        GameScreen screen = screens.GetObject<GameScreen>()!;
        screen.Show(
            new Match3GameParams
            {
                level = level,
                listener = screens.GetObject<Match3GameListener>(),
                isAIPlayer = isAutomatic,
                setRandomSeed = true,
                randomSeed = 1,
            }
        );
        Step(host, StepsToOpen);
        return screen.stageState.currentGameProgress!.game;
    }

    /// <summary>Where the window shows a cell, in its pixels.</summary>
    public static Vector2 ScreenPosition(Match3Game game, IntVector2 cell)
    {
        Vector3 place = game.boardContainer!.ToWorld(game.LocalPositionOfCenter(cell));
        Vector3 screen = Camera.Main!.WorldToScreen(place);
        return new Vector2(screen.X, screen.Y);
    }

    /// <summary>Lets the automatic player play.</summary>
    public static void Watch(LevelDefinition level, int seconds, string? pictureFolder)
    {
        using WindowHost host = Open(pictureFolder);
        Match3Game game = ShowLevel(host, level, isAutomatic: true);
        for (int i = 0; i < seconds && !game.board.isGameEnded && !host.IsQuitting; i++)
        {
            host.Run(1);
        }
    }

    /// <summary>Plays as fast as it can and prints what a frame costs.</summary>
    public static void Measure(LevelDefinition level, int seconds)
    {
        using WindowHost host = Open(null);
        Match3Game game = ShowLevel(host, level, isAutomatic: true);

        // A player's game has done so by the time that a level begins.
        Preparation.LoadCode();

        // Counted in steps, so that the same frames are measured on a busy machine.
        for (int i = 0; i < 2 * GameClock.StepsPerSecond; i++)
        {
            host.Step();
            host.ShowFrame();
        }

        FrameCosts costs = new();
        for (int i = 0; i < seconds * GameClock.StepsPerSecond && !game.board.isGameEnded; i++)
        {
            costs.Measure(host);
        }

        costs.Print();
    }

    internal static void Step(Host host, int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            host.Step();
        }
    }
}
