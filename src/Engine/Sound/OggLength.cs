using System.Buffers;
using System.Buffers.Binary;

namespace Corvella.Engine;

/// <summary>
/// Reads the length of an Ogg Vorbis file. The first page contains the sampling rate, the last page the number of
/// samples.
/// </summary>
internal static class OggLength
{
    private const int MaxPageLength = 65307;

    /// <summary>The offset of the sampling rate in the first page.</summary>
    private const int RateOffset = 40;

    /// <summary>The offset of the sample count in each page. All earlier pages are included in this count.</summary>
    private const int SampleCountOffset = 6;

    /// <summary>Returns the length in seconds, or 0 if the file is missing or isn't Ogg Vorbis.</summary>
    public static float Read(string path)
    {
        if (!File.Exists(path))
        {
            return 0;
        }

        using FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        Span<byte> start = stackalloc byte[RateOffset + sizeof(int)];
        int startLength = file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false);
        if (startLength < start.Length || !start.StartsWith("OggS"u8))
        {
            return 0;
        }

        // Read the end of the file, with the last page. The buffer is rented, since allocating it could cause a pause
        // in the game.
        using IMemoryOwner<byte> buffer = MemoryPool<byte>.Shared.Rent(MaxPageLength);
        Span<byte> end = buffer.Memory.Span[..(int)Math.Min(MaxPageLength, file.Length)];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);

        int lastPage = end.LastIndexOf("OggS"u8);
        int sampleCountAt = lastPage + SampleCountOffset;
        int rate = BinaryPrimitives.ReadInt32LittleEndian(start[RateOffset..]);
        bool isDamaged = lastPage < 0 || sampleCountAt + sizeof(long) > end.Length || rate <= 0;
        return isDamaged ? 0 : BinaryPrimitives.ReadInt64LittleEndian(end[sampleCountAt..]) / (float)rate;
    }
}
