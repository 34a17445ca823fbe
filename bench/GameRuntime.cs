using System.Diagnostics;
using System.Runtime;

namespace Corvella.Bench;

/// <summary>Runs a command once more, with the game's settings of collector and compiler in place of our own.</summary>
internal static class GameRuntime
{
    public static bool IsNeeded => GCSettings.IsServerGC;

    public static int Run(string[] arguments)
    {
        string settings = Path.Combine(AppContext.BaseDirectory, "Corvella.runtimeconfig.json");
        using Process again = Process.Start(
            "dotnet",
            ["exec", "--runtimeconfig", settings, typeof(GameRuntime).Assembly.Location, .. arguments]
        );
        again.WaitForExit();
        return again.ExitCode;
    }
}
