using System.Buffers;
using System.Buffers.Binary;

namespace Corvella.Engine;

/// <summary>Reads how long an Ogg Vorbis file plays: the last page says its last sample, the first one the sampling rate.</summary>
internal static class OggLength
{
    private const int LongestPage = 65307;
    private const int RateOffset = 40;
    private const int PositionOffset = 6;

    /// <summary>Seconds, or 0 for a file that isn't there or isn't Ogg Vorbis.</summary>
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

        // Borrowed, because a sound is first asked for its length in the middle of play.
        using IMemoryOwner<byte> buffer = MemoryPool<byte>.Shared.Rent(LongestPage);
        Span<byte> end = buffer.Memory.Span[..(int)Math.Min(LongestPage, file.Length)];
        file.Seek(-end.Length, SeekOrigin.End);
        file.ReadExactly(end);
        int page = end.LastIndexOf("OggS"u8);
        int rate = BinaryPrimitives.ReadInt32LittleEndian(start[RateOffset..]);
        return page < 0 || page + PositionOffset + 8 > end.Length || rate <= 0
            ? 0
            : BinaryPrimitives.ReadInt64LittleEndian(end[(page + PositionOffset)..]) / (float)rate;
    }
}
