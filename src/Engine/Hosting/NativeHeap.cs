using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>The C library's heap. On a computer without a graphics card, the driver keeps the textures there.</summary>
internal static unsafe partial class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int LargeBlock = 128 << 10;

    /// <summary>
    /// The free memory that the heap keeps. A driver without a graphics card needs this much in every frame.
    /// </summary>
    private const int FrameScratch = 8 << 20;

    /// <summary>
    /// Makes the heap return large freed blocks to the system. By default, Linux keeps ever larger ones, and the
    /// process would grow with every change of room.
    /// </summary>
    public static void GiveLargeBlocksBack()
    {
        if (Find("mallopt") is not 0 and var setOption)
        {
            _ = ((delegate* unmanaged<int, int, int>)setOption)(MapThreshold, LargeBlock);
            _ = ((delegate* unmanaged<int, int, int>)setOption)(TrimThreshold, FrameScratch);
        }
    }

    /// <summary>
    /// Allocates a large block. On Linux, it comes from outside the heap and uses large pages, since small ones take
    /// many times as long to fill.
    /// </summary>
    public static byte* TakeLargeBlock(int size)
    {
        const int ReadAndWrite = 3;
        const int PrivateWithoutFile = 0x22;
        const int LargePages = 14;
        if (!OperatingSystem.IsLinux())
        {
            return (byte*)NativeMemory.Alloc((nuint)size);
        }

        nint block = mmap(at: 0, size, ReadAndWrite, PrivateWithoutFile, file: -1, offset: 0);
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

    /// <summary>
    /// Returns the free memory between small blocks to the system, on another thread. Loading leaves much of it.
    /// </summary>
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

    /// <summary>Returns the address of a function of the C library, or 0 if the library doesn't have it.</summary>
    private static nint Find(string function) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint address)
            ? address
            : 0;
}
