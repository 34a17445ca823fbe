using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Knows whether there is a display and whether anything of our window can be seen on it. The X server tells when other windows cover it, which Raylib
/// doesn't pass on; other systems keep the picture of a covered window, and only a minimised one counts as unseen.
/// </summary>
internal sealed unsafe partial class WindowSight : IDisposable
{
    private const int Expose = 12;
    private const int VisibilityNotify = 15;
    private const int UnmapNotify = 18;
    private const int MapNotify = 19;
    private const int FullyObscured = 2;
    private const nint ExposureVisibilityAndStructure = (1 << 15) | (1 << 16) | (1 << 17);
    private const nuint AnyType = 0;

    private readonly nint display;
    private bool isCovered;
    private bool isMapped = true;

    /// <summary>
    /// Connects before Raylib does, which would crash without a display, and stays connected: some servers start anew
    /// when their last client leaves.
    /// </summary>
    /// <exception cref="WindowException">No window can be opened here.</exception>
    public WindowSight()
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        if (!NativeLibrary.TryLoad("libX11.so.6", out _) || !NativeLibrary.TryLoad("libGL.so.1", out _))
        {
            throw new WindowException("No window can be opened: the libraries libX11 and libGL are missing.");
        }

        display = OpenDisplay(null);
        if (display == 0)
        {
            throw new WindowException("No window can be opened: there is no display.");
        }

        if (QueryExtension(display, "GLX", out _, out _, out _) == 0)
        {
            throw new WindowException("No window can be opened: this display can't draw with OpenGL.");
        }
    }

    /// <summary>Begins to watch the window, once it is open.</summary>
    public void Start()
    {
        if (display == 0)
        {
            return;
        }

        // Windows of others may close while we look at them, which would otherwise end the game.
        nint handler = SetErrorHandler((nint)(delegate* unmanaged[Cdecl]<nint, nint, int>)&IgnoreError);
        if (FindOwnWindow(DefaultRootWindow(display)) is var window && window != 0)
        {
            _ = SelectInput(display, window, ExposureVisibilityAndStructure);
        }

        _ = SetErrorHandler(handler);
    }

    public bool IsUnseen => isCovered || !isMapped;

    /// <summary>A window that covered ours has taken a part of the picture with it.</summary>
    public bool HasLostPicture { get; set; }

    /// <summary>Takes in what has happened to the window.</summary>
    public void Follow()
    {
        while (display != 0 && Pending(display) > 0)
        {
            _ = NextEvent(display, out XEvent change);
            switch (change.Type)
            {
                case Expose:
                    HasLostPicture = true;
                    break;
                case VisibilityNotify:
                    isCovered = change.VisibilityState == FullyObscured;
                    break;
                case MapNotify or UnmapNotify:
                    isMapped = change.Type == MapNotify;
                    break;
            }
        }
    }

    public void Dispose()
    {
        if (display != 0)
        {
            _ = CloseDisplay(display);
        }
    }

    /// <summary>A window manager may have put the window into a frame of its own: look through the whole tree.</summary>
    private nuint FindOwnWindow(nuint window)
    {
        if (ProcessOf(window) == Environment.ProcessId)
        {
            return window;
        }

        if (QueryTree(display, window, out _, out _, out nint children, out uint count) == 0 || children == 0)
        {
            return 0;
        }

        nuint found = 0;
        for (int i = 0; i < count && found == 0; i++)
        {
            found = FindOwnWindow((nuint)Marshal.ReadIntPtr(children, i * nint.Size));
        }

        _ = Free(children);
        return found;
    }

    private int ProcessOf(nuint window)
    {
        nuint property = InternAtom(display, "_NET_WM_PID", onlyIfExists: 1);
        _ = GetProperty(
            display,
            window,
            property,
            0,
            1,
            0,
            AnyType,
            out _,
            out _,
            out nuint count,
            out _,
            out nint value
        );
        int process = value != 0 && count > 0 ? Marshal.ReadInt32(value) : 0;
        if (value != 0)
        {
            _ = Free(value);
        }

        return process;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int IgnoreError(nint display, nint error) => 0;

    [LibraryImport("libX11.so.6", EntryPoint = "XSetErrorHandler")]
    private static partial nint SetErrorHandler(nint handler);

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string? name);

    [LibraryImport("libX11.so.6", EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XDefaultRootWindow")]
    private static partial nuint DefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryTree")]
    private static partial int QueryTree(
        nint display,
        nuint window,
        out nuint root,
        out nuint parent,
        out nint children,
        out uint count
    );

    [LibraryImport("libX11.so.6", EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint InternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6", EntryPoint = "XGetWindowProperty")]
    private static partial int GetProperty(
        nint display,
        nuint window,
        nuint property,
        nint offset,
        nint length,
        int delete,
        nuint wantedType,
        out nuint type,
        out int format,
        out nuint count,
        out nuint bytesLeft,
        out nint value
    );

    [LibraryImport("libX11.so.6", EntryPoint = "XSelectInput")]
    private static partial int SelectInput(nint display, nuint window, nint mask);

    [LibraryImport("libX11.so.6", EntryPoint = "XPending")]
    private static partial int Pending(nint display);

    [LibraryImport("libX11.so.6", EntryPoint = "XNextEvent")]
    private static partial int NextEvent(nint display, out XEvent next);

    [LibraryImport("libX11.so.6", EntryPoint = "XQueryExtension", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int QueryExtension(
        nint display,
        string name,
        out int opcode,
        out int firstEvent,
        out int firstError
    );

    [LibraryImport("libX11.so.6", EntryPoint = "XFree")]
    private static partial int Free(nint data);

    /// <summary>What the library fills in for any event, and the one field that we read of it.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        [FieldOffset(0)]
        public int Type;

        [FieldOffset(40)]
        public int VisibilityState;
    }
}
