using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>The C library's heap, in which a driver without a graphics card keeps its textures.</summary>
internal static unsafe partial class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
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

    /// <summary>On Linux from outside the heap, and in large pages: small ones take many times as long to fill.</summary>
    public static byte* TakeLargeBlock(int size)
    {
        const int ReadAndWrite = 3;
        const int PrivateWithoutFile = 0x22;
        const int LargePages = 14;
        if (!OperatingSystem.IsLinux())
        {
            return (byte*)NativeMemory.Alloc((nuint)size);
        }

        nint block = mmap(0, size, ReadAndWrite, PrivateWithoutFile, -1, 0);
        _ = madvise(block, size, LargePages);
        return block == -1 ? throw new InsufficientMemoryException() : (byte*)block;
    }

    public static void FreeLargeBlock(byte* block, int size)
    {
        if (OperatingSystem.IsLinux())
        {
            _ = munmap((nint)block, size);
        }
        else
        {
            NativeMemory.Free(block);
        }
    }

    /// <summary>Gives back the gaps that loading has left between the small blocks, on another thread.</summary>
    public static void GiveGapsBack()
    {
        if (Find("malloc_trim") is not 0 and var trim)
        {
            _ = Task.Run(() => ((delegate* unmanaged<nuint, int>)trim)(0));
        }
    }

    [LibraryImport("libc")]
    private static partial nint mmap(nint at, nint size, int rights, int kind, int file, nint offset);

    [LibraryImport("libc")]
    private static partial int madvise(nint block, nint size, int advice);

    [LibraryImport("libc")]
    private static partial int munmap(nint block, nint size);

    /// <summary>Not every C library has these.</summary>
    private static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint address)
            ? address
            : 0;
}
