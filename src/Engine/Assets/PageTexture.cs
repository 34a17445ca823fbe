using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>A page full of pictures, read from its file when it is first drawn, or ahead of that on another thread.</summary>
internal sealed class PageTexture : Texture
{
    /// <summary>The pictures on a page are so far apart that two smaller copies don't mix them.</summary>
    public const int Copies = 2;

    private const int HeadSize = 8;

    private readonly string path;
    private Task<NativePixels>? ahead;

    public PageTexture(string folder, in PageEntry page)
        : base(page.Width, page.Height)
    {
        path = Path.Combine(folder, page.File);
        Repeats = page.Repeats;
    }

    /// <summary>The largest copy that the card has; 0 is the page itself.</summary>
    public int LoadedCopy { get; set; }

    public void Prepare() => ahead ??= Task.Run(Read);

    /// <summary>The pixels, followed by the smaller copies; the caller disposes of them.</summary>
    public NativePixels Take()
    {
        Task<NativePixels>? reading = ahead;
        ahead = null;
        try
        {
            return reading?.GetAwaiter().GetResult() ?? Read();
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException)
        {
            Host.Current.Log.Error($"The pictures on '{path}' are shown as gray boxes: {problem.Message}");
            NativePixels gray = new(StartOf(Copies + 1));
            gray.Span.Fill(0xC0);
            return gray;
        }
    }

    public static int HalvedSide(int side, int times) => Math.Max(side >> times, 1);

    /// <summary>Where a copy begins in the pixels.</summary>
    public int StartOf(int copy)
    {
        int start = 0;
        for (int i = 0; i < copy; i++)
        {
            start += HalvedSide(Width, i) * HalvedSide(Height, i) * 4;
        }

        return start;
    }

    private NativePixels Read()
    {
        using FileStream file = File.OpenRead(path);
        file.Position = HeadSize;
        NativePixels pixels = new(StartOf(Copies + 1));
        using DeflateStream unpacked = new(file, CompressionMode.Decompress);
        unpacked.ReadExactly(pixels.Span[..(Width * Height * 4)]);
        AddCopies(MemoryMarshal.Cast<byte, uint>(pixels.Span));
        return pixels;
    }

    private void AddCopies(Span<uint> pixels)
    {
        for (int i = 0; i < Copies; i++)
        {
            (int width, int height) = (HalvedSide(Width, i), HalvedSide(Height, i));
            Span<uint> large = pixels[..(width * height)];
            pixels = pixels[large.Length..];
            Halve(large, width, height, pixels);
        }
    }

    /// <summary>Makes one pixel of four. Two bytes of a pixel are added up at once, each with room for the sum above it.</summary>
    private static void Halve(ReadOnlySpan<uint> large, int width, int height, Span<uint> small)
    {
        const uint EveryOther = 0x00FF00FF;
        const uint Half = 0x00020002;
        int right = Math.Min(1, width - 1);
        int halfWidth = HalvedSide(width, 1);
        for (int y = 0; y < HalvedSide(height, 1); y++)
        {
            ReadOnlySpan<uint> upper = large.Slice(2 * y * width, width);
            ReadOnlySpan<uint> lower = large.Slice(Math.Min((2 * y) + 1, height - 1) * width, width);
            Span<uint> row = small.Slice(y * halfWidth, halfWidth);
            for (int x = 0; x < row.Length; x++)
            {
                (uint a, uint b) = (upper[2 * x], upper[(2 * x) + right]);
                (uint c, uint d) = (lower[2 * x], lower[(2 * x) + right]);
                uint even = (a & EveryOther) + (b & EveryOther) + (c & EveryOther) + (d & EveryOther) + Half;
                (a, b, c, d) = (a >> 8, b >> 8, c >> 8, d >> 8);
                uint odd = (a & EveryOther) + (b & EveryOther) + (c & EveryOther) + (d & EveryOther) + Half;
                row[x] = ((even >> 2) & EveryOther) | (((odd >> 2) & EveryOther) << 8);
            }
        }
    }
}
