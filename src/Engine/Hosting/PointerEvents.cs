using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Looks through what the X server has sent to our window before Raylib takes it. Raylib passes on only how the mouse is
/// in the end: after a slow frame a quick swipe would begin at the wrong place or be gone. On other systems nothing is
/// heard here, and what Raylib says must do.
/// </summary>
internal sealed unsafe partial class PointerEvents
{
    private readonly nint display = OperatingSystem.IsLinux() ? CurrentDisplay() : 0;

    /// <summary>What the mouse did since the last look, step by step.</summary>
    public List<PointerStep> Steps { get; } = [];

    /// <summary>The server's number for our window, once something was heard of it.</summary>
    public nuint Window { get; private set; }

    /// <summary>There is an X server, and nothing was heard of our window yet.</summary>
    public bool IsWindowUnknown => display != 0 && Window == 0;

    public void Look()
    {
        Steps.Clear();
        if (display == 0)
        {
            return;
        }

        // The search is told that no event fits: it goes through all of them and takes none.
        GCHandle self = GCHandle.Alloc(this);
        XEvent unused;
        _ = CheckIfEvent(display, &unused, &Pass, GCHandle.ToIntPtr(self));
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Pass(nint display, XEvent* passing, nint self)
    {
        ((PointerEvents)GCHandle.FromIntPtr(self).Target!).Take(*passing);
        return 0;
    }

    private void Take(in XEvent next)
    {
        const uint LeftButton = 1;
        switch (next.Type)
        {
            case XEvent.Kind.Motion:
                Steps.Add(new PointerStep(next.X, next.Y, null));
                break;
            case XEvent.Kind.ButtonPress or XEvent.Kind.ButtonRelease when next.Button == LeftButton:
                Steps.Add(new PointerStep(next.X, next.Y, next.Type == XEvent.Kind.ButtonPress));
                break;
            case XEvent.Kind.Property when Window == 0:
                Window = next.Window;
                break;
        }
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    private static partial nint CurrentDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XCheckIfEvent")]
    private static partial int CheckIfEvent(
        nint display,
        XEvent* found,
        delegate* unmanaged[Cdecl]<nint, XEvent*, nint, int> fits,
        nint argument
    );

    /// <summary>The mouse went to a place, in pixels from the upper left, and perhaps its button went down or up there.</summary>
    public readonly record struct PointerStep(int X, int Y, bool? IsDown);
}
