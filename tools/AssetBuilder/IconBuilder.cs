using SkiaSharp;
using Svg.Skia;

namespace Corvella.AssetBuilder;

/// <summary>Draws the window's icon, which the desktop wants as a picture file of its own.</summary>
internal static class IconBuilder
{
    private const byte Size = 128;

    /// <summary>1 when it was made anew, else 0.</summary>
    public static int Build(string svgFile, string pngFile)
    {
        if (!File.Exists(svgFile) || File.GetLastWriteTimeUtc(svgFile) < File.GetLastWriteTimeUtc(pngFile))
        {
            return 0;
        }

        SvgCheck.Check(svgFile);
        using SKSvg svg = new();
        SKPicture picture =
            svg.Load(svgFile) ?? throw new AssetException(svgFile, "nothing can be drawn from this file.");
        float scale = Size / picture.CullRect.Width;
        svg.Save(pngFile, SKColors.Transparent, SKEncodedImageFormat.Png, 100, scale, scale);
        WriteWindowsIcon(File.ReadAllBytes(pngFile), Path.ChangeExtension(pngFile, ".ico"));
        return 1;
    }

    /// <summary>The same picture for the program's file: a list with one entry, followed by the PNG as it is.</summary>
    private static void WriteWindowsIcon(byte[] png, string file)
    {
        const int HeaderLength = 22;
        using BinaryWriter icon = new(File.Create(file));
        icon.Write([0, 0, 1, 0, 1, 0, Size, Size, 0, 0, 1, 0, 32, 0]);
        icon.Write(png.Length);
        icon.Write(HeaderLength);
        icon.Write(png);
    }
}
