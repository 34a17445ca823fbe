using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>The C library's heap, in which a driver without a graphics card keeps its textures.</summary>
internal static unsafe class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int LargePages = 14;
    private const int LargeBlock = 128 << 10;

    /// <summary>What such a driver takes and frees in every frame; given back each time, it would have to be mapped anew.</summary>
    private const int FrameScratch = 8 << 20;

    /// <summary>Left to itself, that of Linux keeps ever larger freed blocks: every change of room would add to the process.</summary>
    public static void GiveLargeBlocksBack()
    {
        if (Find("mallopt") is not 0 and var setOption)
        {
            _ = ((delegate* unmanaged<int, int, int>)setOption)(MapThreshold, LargeBlock);
            _ = ((delegate* unmanaged<int, int, int>)setOption)(TrimThreshold, FrameScratch);
        }
    }

    /// <summary>Asks for large pages of memory, where the system has them: small ones take many times as long to fill.</summary>
    public static byte* TakeLargeBlock(int size)
    {
        byte* block = (byte*)NativeMemory.Alloc((nuint)size);
        if (Find("madvise") is not 0 and var advise)
        {
            nint intoPage = (nint)block % Environment.SystemPageSize;
            _ = ((delegate* unmanaged<byte*, nint, int, int>)advise)(block - intoPage, size + intoPage, LargePages);
        }

        return block;
    }

    /// <summary>Gives back the gaps that loading has left between the small blocks, on another thread.</summary>
    public static void GiveGapsBack()
    {
        if (Find("malloc_trim") is not 0 and var trim)
        {
            _ = Task.Run(() => ((delegate* unmanaged<nuint, int>)trim)(0));
        }
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint address)
            ? address
            : 0;
}
