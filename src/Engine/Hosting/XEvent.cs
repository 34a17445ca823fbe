using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>The fields that we read of an event of the X server, where its library keeps them; each kind has its own.</summary>
[StructLayout(LayoutKind.Explicit, Size = 192)]
internal struct XEvent
{
    public const int FullyObscured = 2;

    [FieldOffset(0)]
    public Kind Type;

    [FieldOffset(32)]
    public nuint Window;

    [FieldOffset(40)]
    public int VisibilityState;

    [FieldOffset(64)]
    public int X;

    [FieldOffset(68)]
    public int Y;

    [FieldOffset(84)]
    public uint Button;

    /// <summary>The kinds of events that we tell apart.</summary>
    public enum Kind
    {
        ButtonPress = 4,
        ButtonRelease = 5,
        Motion = 6,
        Expose = 12,
        Visibility = 15,
        Unmap = 18,
        Map = 19,
        Property = 28,
    }
}
