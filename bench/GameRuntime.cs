using System.Diagnostics;
using System.Runtime;

namespace Corvella.Bench;

/// <summary>
/// Runs a command again in a new process, with the game's settings for the garbage collector and the compiler.
/// </summary>
internal static class GameRuntime
{
    /// <summary>
    /// Whether this process has the settings of the benchmarks: only they use the server's garbage collector.
    /// </summary>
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
