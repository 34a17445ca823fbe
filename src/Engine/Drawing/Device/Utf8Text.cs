using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A text in the form that native code needs, for the duration of a call.</summary>
internal readonly unsafe ref struct Utf8Text(string text)
{
    public sbyte* Pointer { get; } = (sbyte*)Marshal.StringToCoTaskMemUTF8(text);

    public void Dispose() => Marshal.FreeCoTaskMem((nint)Pointer);
}
