using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// The pixels of one atlas page, ready for the graphics card: RGBA, a byte each, colour multiplied by alpha, top row first.
/// </summary>
public sealed record PicturePage(int Width, int Height, byte[] Pixels)
{
    /// <summary>
    /// Halved copies that follow a page that was read, for drawing it smaller. The pictures on a page are so far apart that
    /// these two don't mix them.
    /// </summary>
    public const int SmallerCopies = 2;

    private const int LargestSide = 16384;

    /// <summary>Reads a page; safe on any thread.</summary>
    public static PicturePage Read(string path)
    {
        using var file = File.OpenRead(path);
        Span<byte> head = stackalloc byte[8];
        file.ReadExactly(head);
        var width = BitConverter.ToInt32(head);
        var height = BitConverter.ToInt32(head[4..]);
        if (width is < 1 or > LargestSide || height is < 1 or > LargestSide)
        {
            throw new InvalidDataException($"{path} is no picture page.");
        }

        var pixels = GC.AllocateUninitializedArray<byte>(SizeWithCopies(width, height));
        using var unpacked = new DeflateStream(file, CompressionMode.Decompress);
        unpacked.ReadExactly(pixels.AsSpan(0, width * height * 4));
        AddSmallerCopies(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()), width, height);
        return new PicturePage(width, height, pixels);
    }

    public void Write(string path)
    {
        using var file = File.Create(path);
        file.Write(BitConverter.GetBytes(Width));
        file.Write(BitConverter.GetBytes(Height));
        using var packed = new DeflateStream(file, CompressionLevel.Optimal);
        packed.Write(Pixels);
    }

    private static int SizeWithCopies(int width, int height)
    {
        var size = 0;
        for (var i = 0; i <= SmallerCopies; i++)
        {
            size += Math.Max(width >> i, 1) * Math.Max(height >> i, 1) * 4;
        }

        return size;
    }

    private static void AddSmallerCopies(Span<uint> pixels, int width, int height)
    {
        for (var i = 0; i < SmallerCopies; i++)
        {
            var large = pixels[..(width * height)];
            pixels = pixels[large.Length..];
            Halve(large, width, height, pixels);
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        }
    }

    /// <summary>Makes one pixel of four. Two bytes of a pixel are added up at once, each with room for the sum above it.</summary>
    private static void Halve(ReadOnlySpan<uint> large, int width, int height, Span<uint> small)
    {
        const uint EveryOther = 0x00FF00FF;
        const uint Half = 0x00020002;
        var right = Math.Min(1, width - 1);
        for (var y = 0; y < Math.Max(height / 2, 1); y++)
        {
            var upper = large.Slice(2 * y * width, width);
            var lower = large.Slice(Math.Min((2 * y) + 1, height - 1) * width, width);
            var row = small.Slice(y * Math.Max(width / 2, 1), Math.Max(width / 2, 1));
            for (var x = 0; x < row.Length; x++)
            {
                var (a, b, c, d) = (upper[2 * x], upper[(2 * x) + right], lower[2 * x], lower[(2 * x) + right]);
                var even = (a & EveryOther) + (b & EveryOther) + (c & EveryOther) + (d & EveryOther) + Half;
                var odd =
                    ((a >> 8) & EveryOther)
                    + ((b >> 8) & EveryOther)
                    + ((c >> 8) & EveryOther)
                    + ((d >> 8) & EveryOther)
                    + Half;
                row[x] = ((even >> 2) & EveryOther) | (((odd >> 2) & EveryOther) << 8);
            }
        }
    }
}
