using System.Buffers;
using System.Buffers.Binary;

namespace Corvella.Engine;

/// <summary>
/// Reads the length of an Ogg Vorbis file. The first page contains the sampling rate, the last page the number of
/// samples.
/// </summary>
internal static class OggLength
{
    private const int LongestPage = 65307;
    private const int RateOffset = 40;
    private const int PositionOffset = 6;

    /// <summary>Returns the length in seconds, or 0 if the file is missing or isn't Ogg Vorbis.</summary>
    public static float Read(string path)
    {
        if (!File.Exists(path))
        {
            return 0;
        }

        using FileStream file = new(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        Span<byte> start = stackalloc byte[RateOffset + 4];
        if (
            file.ReadAtLeast(start, start.Length, throwOnEndOfStream: false) < start.Length
            || !start.StartsWith("OggS"u8)
        )
        {
            return 0;
        }

        // Rented instead of allocated, since this may happen in the middle of a game.
        using IMemoryOwner<byte> buffer = MemoryPool<byte>.Shared.Rent(LongestPage);
        Span<byte> end = buffer.Memory.Span[..(int)Math.Min(LongestPage, file.Length)];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);
        int page = end.LastIndexOf("OggS"u8);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(start[RateOffset..]);
        bool isDamaged = page < 0 || page + PositionOffset + 8 > end.Length || rate <= 0;
        return isDamaged ? 0 : BinaryPrimitives.ReadInt64LittleEndian(end[(page + PositionOffset)..]) / (float)rate;
    }
}
