using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Finds out whether a window can be opened before Raylib tries, which would crash otherwise. Keep it until the window is
/// open: some X servers start anew when their last client leaves.
/// </summary>
internal sealed partial class DisplayServer : IDisposable
{
    private readonly nint display;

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

        if (QueryExtension(display, "GLX", out _, out _, out _) == 0)
        {
            Dispose();
            throw new WindowException("No window can be opened: this display can't draw with OpenGL.");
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

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int QueryExtension(
        nint display,
        string name,
        out int opcode,
        out int firstEvent,
        out int firstError
    );
}
