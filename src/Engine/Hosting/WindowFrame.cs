using System.Numerics;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Opens the window as the desktop shows it: its size, its place and its icon.</summary>
internal static class WindowFrame
{
    private const int UsualWidth = 540;
    private const int UsualHeight = 960;

    /// <summary>What a title bar and a task bar take of the screen's height, together.</summary>
    private const int Bars = 120;

    /// <summary>macOS places windows and the pointer in points; the others know pixels alone, however they are scaled.</summary>
    public static Vector2 PixelsPerUnit => OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI() : Vector2.One;

    public static (int Width, int Height) SizeAskedFor(WindowSettings settings) =>
        settings.Size ?? (UsualWidth, UsualHeight);

    public static void Open(WindowSettings settings, AssetStore assets)
    {
        (int width, int height) = SizeAskedFor(settings);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow
                | ConfigFlags.HighDpiWindow
                | ConfigFlags.VSyncHint
                | ConfigFlags.AlwaysRunWindow
        );
        Raylib.InitWindow(width, height, settings.Title);

        // Raylib measures the mouse by the size that the window had at first.
        Raylib.SetMouseScale(1, 1);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(180, 320);
        if (settings.Size is null)
        {
            FitIntoScreen();
        }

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
        int height = Raylib.GetMonitorHeight(monitor) - Bars;

        // macOS measures screen and window in points, the others in pixels.
        if (height <= 0 || height >= (OperatingSystem.IsMacOS() ? Raylib.GetScreenHeight() : Raylib.GetRenderHeight()))
        {
            return;
        }

        int width = height * UsualWidth / UsualHeight;
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition(
            (int)corner.X + ((Raylib.GetMonitorWidth(monitor) - width) / 2),
            (int)corner.Y + (Bars / 2)
        );
    }
}
