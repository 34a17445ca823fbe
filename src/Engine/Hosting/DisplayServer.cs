using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// A line of our own to the X server, beside Raylib's. It finds out whether a window can be opened, where Raylib would
/// crash, and later whether anything of the window can be seen, which Raylib keeps to itself. Other systems keep the
/// picture of a covered window; nothing is heard of them here.
/// </summary>
internal sealed partial class DisplayServer : IDisposable
{
    private const nint ExposureVisibilityAndStructure = (1 << 15) | (1 << 16) | (1 << 17);

    private readonly nint display;
    private nuint watched;
    private bool isCovered;
    private bool isMapped = true;

    /// <exception cref="WindowException">No window can be opened here.</exception>
    public DisplayServer()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        if (!NativeLibrary.TryLoad("libX11.so.6", out _) || !NativeLibrary.TryLoad("libGL.so.1", out _))
        {
            throw new WindowException("No window can be opened: the libraries libX11 and libGL are missing.");
        }

        display = Open(null);
        if (display == 0)
        {
            throw new WindowException("No window can be opened: there is no display.");
        }

        int screen = DefaultScreen(display);
        (ScreenWidth, ScreenHeight) = (WidthOf(display, screen), HeightOf(display, screen));
        if (QueryExtension(display, "GLX", out _, out _, out _) == 0)
        {
            Dispose();
            throw new WindowException("No window can be opened: this display can't draw with OpenGL.");
        }
    }

    /// <summary>All monitors together. Where nothing is heard of them, what most players have.</summary>
    public int ScreenWidth { get; } = 1920;

    public int ScreenHeight { get; } = 1080;

    /// <summary>Other windows cover all of ours, or it isn't on the screen at all.</summary>
    public bool IsWindowUnseen => isCovered || !isMapped;

    /// <summary>A window that lay over ours has taken a part of the picture with it.</summary>
    public bool HasLostPicture { get; set; }

    /// <summary>Takes in what has happened to the window.</summary>
    public void Follow(nuint window)
    {
        if (window != watched)
        {
            watched = window;
            _ = SelectInput(display, window, ExposureVisibilityAndStructure);
        }

        while (watched != 0 && Pending(display) > 0)
        {
            _ = NextEvent(display, out XEvent next);
            switch (next.Type)
            {
                case XEvent.Kind.Expose:
                    HasLostPicture = true;
                    break;
                case XEvent.Kind.Visibility:
                    isCovered = next.VisibilityState == XEvent.FullyObscured;
                    break;
                case XEvent.Kind.Map or XEvent.Kind.Unmap:
                    isMapped = next.Type == XEvent.Kind.Map;
                    break;
            }
        }
    }

    public void Dispose()
    {
        if (display != 0)
        {
            _ = Close(display);
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int Close(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultScreen")]
    private static partial int DefaultScreen(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayWidth")]
    private static partial int WidthOf(nint display, int screen);

    [LibraryImport("libX11.so.6", EntryPoint = "XDisplayHeight")]
    private static partial int HeightOf(nint display, int screen);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int QueryExtension(
        nint display,
        string name,
        out int opcode,
        out int firstEvent,
        out int firstError
    );

    [LibraryImport("libX11.so.6", EntryPoint = "XSelectInput")]
    private static partial int SelectInput(nint display, nuint window, nint events);

    [LibraryImport("libX11.so.6", EntryPoint = "XPending")]
    private static partial int Pending(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XNextEvent")]
    private static partial int NextEvent(nint display, out XEvent next);
}
