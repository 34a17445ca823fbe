using System.Buffers.Binary;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Reads PNG files that didn't go through the asset build, such as downloaded ones.</summary>
public static unsafe class PngPicture
{
    private const int MaxSide = 2048;

    // Offsets in a PNG file.
    private const int HeaderName = 12;
    private const int HeaderWidth = 16;
    private const int HeaderHeight = 20;
    private const int HeaderEnd = 24;

    /// <summary>Returns the picture, or null if the file is no PNG or the picture is too large.</summary>
    public static Texture? Decode(byte[] file)
    {
        // A small file may contain a huge picture, so the size in its header is checked before unpacking.
        bool isPng = file.Length >= HeaderEnd && file.AsSpan(HeaderName).StartsWith("IHDR"u8);
        if (!isPng || ReadNumber(file, HeaderWidth) > MaxSide || ReadNumber(file, HeaderHeight) > MaxSide)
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

    private static uint ReadNumber(byte[] file, int offset) =>
        BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(offset));
}
