using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>Looks for a display that can draw before Raylib does, which would crash without one.</summary>
internal static partial class DisplayCheck
{
    /// <summary>Why no window can be opened, or null when all is well.</summary>
    public static string? FindFault()
    {
        if (!OperatingSystem.IsLinux())
        {
            return null;
        }

        if (!NativeLibrary.TryLoad("libX11.so.6", out _) || !NativeLibrary.TryLoad("libGL.so.1", out _))
        {
            return "No window can be opened: the libraries libX11 and libGL are missing.";
        }

        nint display = OpenDisplay(null);
        if (display == 0)
        {
            return "No window can be opened: there is no display.";
        }

        _ = CloseDisplay(display);
        return null;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);
}
