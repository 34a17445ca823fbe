using System.IO.Compression;

namespace Corvella.Engine;

/// <summary>
/// The pixels of one atlas page, ready for the graphics card: RGBA, a byte each, colour multiplied by alpha, top row first.
/// </summary>
public sealed record PicturePage(int Width, int Height, byte[] Pixels)
{
    public void Write(string path)
    {
        using FileStream file = File.Create(path);
        file.Write(BitConverter.GetBytes(Width));
        file.Write(BitConverter.GetBytes(Height));
        using DeflateStream packed = new(file, CompressionLevel.Optimal);
        packed.Write(Pixels);
    }
}
