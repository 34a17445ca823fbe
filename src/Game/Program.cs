using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using ProtoModels;
using VxMatch3;

namespace Corvella;

/// <summary>Starts the game: the one place that ties the subsystems together.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is ["levels", ..])
        {
            return LevelCommands.Run(arguments[1..]);
        }

        if (LaunchOptions.Read(arguments) is { } options)
        {
            return Play(options);
        }

        Console.Error.WriteLine(LaunchOptions.Usage);
        return 2;
    }

    private static int Play(LaunchOptions options)
    {
        if (!File.Exists(Path.Combine(AppContext.BaseDirectory, "assets", "settings", "Config.json")))
        {
            Console.Error.WriteLine(
                $"The game isn't whole: assets/settings/Config.json is missing in {AppContext.BaseDirectory}"
            );
            return 1;
        }

        DiskFolder folder = new(options.DataFolder ?? DiskFolder.UsualPath("Corvella"));
        using IDisposable? claim = folder.Claim();
        if (claim is null)
        {
            // Two games would save over each other's progress.
            Console.Error.WriteLine($"Corvella is already running with the progress in {folder.Path}.");
            return 1;
        }

        // Compiling the message code takes longer than opening the window: let both happen at once.
        Task codeIsWarm = Task.Run(ProtoSerializer.WarmUp);
        WindowSettings window = new()
        {
            Title = "Corvella",
            Width = options.Width,
            Height = options.Height,
            PictureFolder = options.PictureFolder,
            ReadAhead = SplashScene.ReadAhead,
        };
        Log log = new(static entry => Console.WriteLine($"{entry.Level}: {entry.Text}"));
        using WriteBehindFolder data = new(folder, log);
        try
        {
            using WindowHost host = new(window, data, log, options.Seed);
            host.IsForDeveloper = options.IsForDeveloper;
            host.Packages = new PackageCache(Path.Combine(folder.Path, "cache"));
            string services = options.ServicesFile ?? Path.Combine(folder.Path, Services.FileName);
            if (options.ServicesFile is not null || File.Exists(services))
            {
                Services.Load(services);
            }

            GameAssets.DefineIn(host.Assets);
            MainScene.DefineIn(host.Scenes, codeIsWarm, options.Level);
            LevelEditorScene.DefineIn(host.Scenes, options.EditedLevels ?? host.Assets.PathOf("levels"));
            if (options.ReportFile is { } file)
            {
                _ = new ScreenReport(host, file);
            }

            if (options.EditedLevels is null)
            {
                SplashScene.Show(host);
            }
            else
            {
                LevelEditorScene.Show();
            }

            host.Run(options.Seconds ?? double.PositiveInfinity);
            return 0;
        }
        catch (WindowException problem)
        {
            Console.Error.WriteLine(problem.Message);
            return 1;
        }
    }
}
