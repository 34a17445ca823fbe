using System.Runtime.InteropServices;
using Corvella.Engine;
using SkiaSharp;

namespace Corvella.Window.Tests.Playing;

/// <summary>A window of the test's own process.</summary>
public static partial class OwnWindow
{
    /// <summary>A process has one window at a time: tests that open it stand in this collection.</summary>
    public const string Collection = "Own window";

    public static WindowHost Open(Desktop desktop, WindowSettings settings)
    {
        ShowOn(desktop);
        return new WindowHost(settings, new MemoryFolder(), new Log(), seed: 1);
    }

    /// <summary>Where this process opens its windows from now on.</summary>
    public static void ShowOn(Desktop desktop) => _ = SetEnvironment("DISPLAY", desktop.Name, overwrite: 1);

    /// <summary>What the window shows after one more step.</summary>
    public static SKBitmap Look(WindowHost host)
    {
        string file = Path.Combine(Path.GetTempPath(), $"window-{Guid.NewGuid()}.png");
        host.Step();
        host.SavePicture(file);
        SKBitmap seen = SKBitmap.Decode(file);
        File.Delete(file);
        return seen;
    }

    /// <summary>The X library reads the process's real environment, of which .NET keeps a copy of its own.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);
}
