using System.Buffers.Binary;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Reads pictures that the asset build has never seen, such as downloaded ones.</summary>
public static unsafe class PngPicture
{
    private const int LongestSide = 2048;

    /// <summary>Null for what is no PNG, or too large a one.</summary>
    public static Texture? Decode(byte[] file)
    {
        // A small file can promise a huge picture: its head is asked before anything is unpacked.
        if (
            file.Length < 24
            || !file.AsSpan(12).StartsWith("IHDR"u8)
            || SideAt(file, 16) > LongestSide
            || SideAt(file, 20) > LongestSide
        )
        {
            return null;
        }

        Raylib_cs.Image image = Raylib.LoadImageFromMemory(".png", file);
        if (image.Data is null)
        {
            return null;
        }

        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageAlphaPremultiply(ref image);
        byte[] pixels = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return new Texture(image.Width, image.Height, () => pixels);
    }

    private static uint SideAt(byte[] file, int place) => BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(place));
}
