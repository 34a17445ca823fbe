using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Corvella.Engine;

/// <summary>
/// The pixels of one atlas page, ready for the graphics card: RGBA, a byte each, colour multiplied by alpha, top row first.
/// Its file holds it twice, whole and halved, so that a small window unpacks only a quarter.
/// </summary>
public sealed record PicturePage(int Width, int Height, byte[] Pixels)
{
    public static int HalvedSide(int side, int times) => Math.Max(side >> times, 1);

    /// <summary>The pixels of a page's file: whole for copy 0, halved for copy 1.</summary>
    public static Stream Open(string path, int copy)
    {
        FileStream file = File.OpenRead(path);
        uint startOfHalved = new BinaryReader(file).ReadUInt32();
        file.Position = copy == 0 ? sizeof(uint) : startOfHalved;
        return new DeflateStream(file, CompressionMode.Decompress);
    }

    public void Write(string path)
    {
        byte[] halved = new byte[HalvedSide(Width, 1) * HalvedSide(Height, 1) * 4];
        Halve(Pixels, Width, Height, halved);
        byte[] whole = Pack(Pixels);
        File.WriteAllBytes(path, [.. BitConverter.GetBytes(sizeof(uint) + whole.Length), .. whole, .. Pack(halved)]);
    }

    /// <summary>Makes one pixel of four. Two bytes of a pixel are added up at once, each with room for the sum above it.</summary>
    public static void Halve(ReadOnlySpan<byte> from, int width, int height, Span<byte> to)
    {
        const uint EveryOther = 0x00FF00FF;
        const uint Half = 0x00020002;
        ReadOnlySpan<uint> large = MemoryMarshal.Cast<byte, uint>(from);
        Span<uint> small = MemoryMarshal.Cast<byte, uint>(to);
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

    private static byte[] Pack(byte[] pixels)
    {
        MemoryStream packed = new();
        using (DeflateStream packing = new(packed, CompressionLevel.Optimal))
        {
            packing.Write(pixels);
        }

        return packed.ToArray();
    }
}
