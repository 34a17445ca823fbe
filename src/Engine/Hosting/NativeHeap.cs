using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>The C library's heap, in which a driver without a graphics card keeps its textures.</summary>
internal static unsafe class NativeHeap
{
    private const int MapThreshold = -3;
    private const int LargeBlock = 128 << 10;

    /// <summary>Left to itself, that of Linux keeps ever larger freed blocks: every change of room would add to the process.</summary>
    public static void GiveLargeBlocksBack()
    {
        if (
            OperatingSystem.IsLinux()
            && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint setOption)
        )
        {
            _ = ((delegate* unmanaged<int, int, int>)setOption)(MapThreshold, LargeBlock);
        }
    }
}
