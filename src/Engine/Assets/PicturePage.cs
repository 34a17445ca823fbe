using System.IO.Compression;

namespace Corvella.Engine;

/// <summary>The pixels of one atlas page, ready for the graphics card: RGBA, a byte each, colour multiplied by alpha, top row first.</summary>
public sealed record PicturePage(int Width, int Height, byte[] Pixels)
{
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

        var pixels = GC.AllocateUninitializedArray<byte>(width * height * 4);
        using var unpacked = new DeflateStream(file, CompressionMode.Decompress);
        unpacked.ReadExactly(pixels);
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
}
