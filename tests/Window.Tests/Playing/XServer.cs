using System.Runtime.InteropServices;

namespace Corvella.Window.Tests.Playing;

/// <summary>The calls to the X server by which tests move the pointer, press keys and handle windows.</summary>
internal static partial class XServer
{
    private const string X11 = "libX11.so.6";
    private const string Testing = "libXtst.so.6";

    [LibraryImport(X11, EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint Open(string name);

    [LibraryImport(X11, EntryPoint = "XCloseDisplay")]
    public static partial int Close(nint display);

    [LibraryImport(X11, EntryPoint = "XSync")]
    public static partial int Sync(nint display, int discard);

    /// <summary>Makes the server ignore other programs until <see cref="Ungrab"/>.</summary>
    [LibraryImport(X11, EntryPoint = "XGrabServer")]
    public static partial int Grab(nint display);

    [LibraryImport(X11, EntryPoint = "XUngrabServer")]
    public static partial int Ungrab(nint display);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    public static partial nuint Root(nint display);

    [LibraryImport(X11, EntryPoint = "XQueryTree")]
    public static partial int QueryTree(
        nint display,
        nuint window,
        out nuint root,
        out nuint parent,
        out nint children,
        out uint count
    );

    [LibraryImport(X11, EntryPoint = "XFetchName")]
    public static partial int FetchName(nint display, nuint window, out nint name);

    [LibraryImport(X11, EntryPoint = "XChangeProperty")]
    public static partial int ChangeProperty(
        nint display,
        nuint window,
        nint property,
        nint type,
        int bitsPerItem,
        int mode,
        byte[] data,
        int count
    );

    [LibraryImport(X11, EntryPoint = "XFree")]
    public static partial int Free(nint data);

    [LibraryImport(X11, EntryPoint = "XTranslateCoordinates")]
    public static partial int Translate(
        nint display,
        nuint from,
        nuint to,
        int x,
        int y,
        out int toX,
        out int toY,
        out nuint child
    );

    [LibraryImport(X11, EntryPoint = "XMoveResizeWindow")]
    public static partial int MoveAndResize(nint display, nuint window, int x, int y, uint width, uint height);

    [LibraryImport(X11, EntryPoint = "XMapRaised")]
    public static partial int Show(nint display, nuint window);

    [LibraryImport(X11, EntryPoint = "XUnmapWindow")]
    public static partial int Hide(nint display, nuint window);

    [LibraryImport(X11, EntryPoint = "XCreateSimpleWindow")]
    public static partial nuint Create(
        nint display,
        nuint parent,
        int x,
        int y,
        uint width,
        uint height,
        uint borderWidth,
        nuint border,
        nuint background
    );

    [LibraryImport(X11, EntryPoint = "XDestroyWindow")]
    public static partial int Destroy(nint display, nuint window);

    [LibraryImport(X11, EntryPoint = "XKillClient")]
    public static partial int KillClient(nint display, nuint window);

    [LibraryImport(X11, EntryPoint = "XSetInputFocus")]
    public static partial int SetFocus(nint display, nuint window, int revertTo, nuint time);

    [LibraryImport(X11, EntryPoint = "XGetImage")]
    public static partial nint GetImage(
        nint display,
        nuint window,
        int x,
        int y,
        uint width,
        uint height,
        nuint planes,
        int format
    );

    [LibraryImport(X11, EntryPoint = "XDestroyImage")]
    public static partial int DestroyImage(nint image);

    [LibraryImport(X11, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint Atom(nint display, string name, int onlyIfExists);

    [LibraryImport(X11, EntryPoint = "XSendEvent")]
    public static partial int Send(nint display, nuint window, int propagate, nint mask, ref WindowMessage message);

    [LibraryImport(X11, EntryPoint = "XKeysymToKeycode")]
    public static partial byte KeyCode(nint display, nuint symbol);

    [LibraryImport(Testing, EntryPoint = "XTestFakeMotionEvent")]
    public static partial int MovePointer(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport(Testing, EntryPoint = "XTestFakeButtonEvent")]
    public static partial int PressButton(nint display, uint button, int isDown, nuint delay);

    [LibraryImport(Testing, EntryPoint = "XTestFakeKeyEvent")]
    public static partial int PressKey(nint display, uint key, int isDown, nuint delay);

    /// <summary>A message from the window manager to a window; the size is that of any event.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    public struct WindowMessage
    {
        public const int ClientMessage = 33;

        [FieldOffset(0)]
        public int Type;

        [FieldOffset(32)]
        public nuint Window;

        [FieldOffset(40)]
        public nint Kind;

        [FieldOffset(48)]
        public int BitsPerItem;

        [FieldOffset(56)]
        public nint Item;
    }
}
