using System.Numerics;
using Corvella.Engine;
using SkiaSharp;

namespace Corvella.AssetBuilder;

/// <summary>A <see cref="PictureEntry"/> that has no place on a page yet, with its pixels.</summary>
internal sealed record DrawnPicture(
    string Name,
    SKBitmap Pixels,
    Vector2 Size,
    Edges Outset,
    Edges Border,
    PictureSettings Settings
)
{
    public PictureEntry At(int page, int x, int y)
    {
        Vector2 pivot = Settings.Pivot is { } own ? new Vector2(own[0], own[1]) : new Vector2(0.5f);
        return new PictureEntry(Name, page, x, y, Pixels.Width, Pixels.Height, Size, Outset, pivot, Border);
    }
}
