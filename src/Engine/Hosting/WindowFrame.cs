using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Opens the window as the desktop shows it: its size, its place and its icon.</summary>
internal static class WindowFrame
{
    /// <summary>What a title bar and a task bar take of the screen's height at 100 %, together and with room to spare.</summary>
    private const int Bars = 120;

    private static readonly (int Width, int Height) SmallestSize = (180, 320);

    /// <summary>macOS places windows and the pointer in points; the others know pixels alone, however they are scaled.</summary>
    public static Vector2 PixelsPerUnit => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One;

    /// <summary>The largest window that leaves the desktop's bars free, in the shape of its screen.</summary>
    /// <param name="scale">Of the desktop, above 1 where bars are drawn with more pixels.</param>
    public static (int Width, int Height) SizeOn(int screenWidth, int screenHeight, float scale)
    {
        int height = Math.Max(SmallestSize.Height, screenHeight - (int)(Bars * scale));
        return (screenWidth * height / Math.Max(1, screenHeight), height);
    }

    public static void Open(WindowSettings settings, AssetStore assets)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow
                | ConfigFlags.HighDpiWindow
                | ConfigFlags.VSyncHint
                | ConfigFlags.AlwaysRunWindow
                | (settings.Size is null ? ConfigFlags.HiddenWindow : 0)
        );
        (int width, int height) = settings.Size ?? SmallestSize;
        Raylib.InitWindow(width, height, settings.Title);

        // Raylib measures the mouse by the size that the window had at first.
        Raylib.SetMouseScale(1, 1);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestSize.Width, SmallestSize.Height);
        SetIcon(settings, assets);
        if (settings.Size is null)
        {
            // Raylib knows the screens only once it has a window.
            FitIntoScreen();

            // A driver may learn of the new size only as it shows a picture, and cut the first one to the old.
            Raylib.SwapScreenBuffer();
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        }
    }

    /// <summary>Shows the window again, minimised or covered as it may be: there is something to answer in it.</summary>
    public static void BringToFront()
    {
        if (Raylib.IsWindowMinimized())
        {
            Raylib.RestoreWindow();
        }

        Raylib.SetWindowFocused();
    }

    private static void SetIcon(WindowSettings settings, AssetStore assets)
    {
        // On macOS a window has no icon of its own.
        if (settings.Icon is { } icon && File.Exists(assets.PathOf(icon)) && !OperatingSystem.IsMacOS())
        {
            Raylib_cs.Image picture = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(assets.PathOf(icon)));
            Raylib.SetWindowIcon(picture);
            Raylib.UnloadImage(picture);
        }
    }

    private static void FitIntoScreen()
    {
        int monitor = Raylib.GetCurrentMonitor();
        (int screenWidth, int screenHeight) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        float scale = (Raylib.GetWindowScaleDPI() / PixelsPerUnit).Y;
        (int width, int height) = SizeOn(screenWidth, screenHeight, scale);
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition(
            (int)corner.X + ((screenWidth - width) / 2),
            (int)corner.Y + ((screenHeight - height) / 2)
        );
        AwaitHeight(height);
    }

    /// <summary>A desktop may resize a moment later; until then the first pictures would be made for the smallest window.</summary>
    private static void AwaitHeight(int height)
    {
        int pixels = (int)(height * PixelsPerUnit.Y);
        long start = Stopwatch.GetTimestamp();
        while (Raylib.GetRenderHeight() != pixels && Stopwatch.GetElapsedTime(start).TotalSeconds < 0.3)
        {
            Thread.Sleep(1);
            Raylib.PollInputEvents();
        }

        // What is drawn to takes the new size with the next swap, and would cut the first picture off.
        Raylib.SwapScreenBuffer();
    }
}
