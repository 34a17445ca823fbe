using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A text as native code reads it, for the length of a call.</summary>
internal readonly unsafe ref struct Utf8Text(string text)
{
    public sbyte* Pointer { get; } = (sbyte*)Marshal.StringToCoTaskMemUTF8(text);

    public void Dispose() => Marshal.FreeCoTaskMem((nint)Pointer);
}
