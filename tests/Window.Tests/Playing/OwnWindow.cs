using System.Runtime.InteropServices;
using Corvella.Engine;
using SkiaSharp;

namespace Corvella.Window.Tests.Playing;

/// <summary>A window of the test's own process.</summary>
public static partial class OwnWindow
{
    /// <summary>
    /// The collection of all tests that open a window in this process, which can have only one at a time.
    /// </summary>
    public const string Collection = "Own window";

    public static WindowHost Open(Desktop desktop, WindowSettings settings, TimeProvider? wallClock = null)
    {
        ShowOn(desktop);
        return new WindowHost(settings, new MemoryFolder(), new Log(), seed: 1, wallClock);
    }

    /// <summary>Makes this process open its windows on the given desktop.</summary>
    public static void ShowOn(Desktop desktop) => _ = SetEnvironment("DISPLAY", desktop.Name, overwrite: 1);

    /// <summary>Runs a step, and returns what the window shows then.</summary>
    public static SKBitmap Look(WindowHost host)
    {
        string file = Path.Combine(Path.GetTempPath(), $"window-{Guid.NewGuid()}.png");
        host.Step();
        host.SaveScreenshot(file);
        SKBitmap seen = SKBitmap.Decode(file);
        File.Delete(file);
        return seen;
    }

    /// <summary>
    /// Changes the process's real environment, which the X library reads. .NET itself changes only a copy.
    /// </summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);
}
