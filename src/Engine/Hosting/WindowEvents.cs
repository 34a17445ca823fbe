using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// Looks through what the X server has sent to our window before Raylib takes it. Raylib passes on only how things stand
/// at the end: after a slow frame a quick swipe would begin at the wrong place or be gone. It also keeps to itself whether
/// the window can be seen. On other systems nothing is heard here, and what Raylib says must do.
/// </summary>
internal sealed unsafe partial class WindowEvents
{
    private readonly List<PointerStep> pointerSteps = [];
    private readonly nint display = OperatingSystem.IsLinux() ? CurrentDisplay() : 0;
    private bool isCovered;
    private bool isMapped = true;

    /// <summary>What the mouse did since the last look, step by step.</summary>
    public List<PointerStep> PointerSteps => pointerSteps;

    /// <summary>Other windows cover all of ours, or it isn't on the screen at all.</summary>
    public bool IsUnseen => isCovered || !isMapped;

    /// <summary>A window that lay over ours has taken a part of the picture with it.</summary>
    public bool HasLostPicture { get; set; }

    public void Look()
    {
        pointerSteps.Clear();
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
        ((WindowEvents)GCHandle.FromIntPtr(self).Target!).Take(*passing);
        return 0;
    }

    private void Take(in XEvent next)
    {
        const uint LeftButton = 1;
        switch (next.Type)
        {
            case XEventType.Motion:
                pointerSteps.Add(new PointerStep(next.X, next.Y, null));
                break;
            case XEventType.ButtonPress or XEventType.ButtonRelease when next.Button == LeftButton:
                pointerSteps.Add(new PointerStep(next.X, next.Y, next.Type == XEventType.ButtonPress));
                break;
            case XEventType.Visibility:
                isCovered = next.VisibilityState == XEvent.FullyObscured;
                break;
            case XEventType.Expose:
                HasLostPicture = true;
                break;
            case XEventType.Map or XEventType.Unmap:
                isMapped = next.Type == XEventType.Map;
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

    private enum XEventType
    {
        ButtonPress = 4,
        ButtonRelease = 5,
        Motion = 6,
        Expose = 12,
        Visibility = 15,
        Unmap = 18,
        Map = 19,
    }

    /// <summary>The fields that we read, where the library keeps them; each kind of event has its own.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        public const int FullyObscured = 2;

        [FieldOffset(0)]
        public XEventType Type;

        [FieldOffset(40)]
        public int VisibilityState;

        [FieldOffset(64)]
        public int X;

        [FieldOffset(68)]
        public int Y;

        [FieldOffset(84)]
        public uint Button;
    }
}
