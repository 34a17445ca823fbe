using Corvella.Engine;

namespace Corvella.AssetBuilder;

/// <summary>One page while it is being filled, row by row.</summary>
internal sealed class PageSheet(int largestWidth, int largestHeight)
{
    /// <summary>Pixels round each picture that repeat its edge, so that neighbours don't bleed in when the page is drawn smaller.</summary>
    public const int Padding = 4;

    private readonly List<(DrawnPicture Picture, int X, int Y)> places = [];
    private int width;
    private int rowX;
    private int rowY;
    private int rowHeight;

    /// <summary>False when the page is full; a picture that is larger than any page still gets one of its own.</summary>
    public bool TryPlace(DrawnPicture picture)
    {
        var (wide, high) = (picture.Pixels.Width + 2 * Padding, picture.Pixels.Height + 2 * Padding);
        if (rowX + wide > largestWidth)
        {
            (rowX, rowY, rowHeight) = (0, rowY + rowHeight, 0);
        }

        if (rowY + high > largestHeight && places.Count > 0)
        {
            return false;
        }

        places.Add((picture, rowX + Padding, rowY + Padding));
        rowX += wide;
        width = Math.Max(width, rowX);
        rowHeight = Math.Max(rowHeight, high);
        return true;
    }

    public IEnumerable<PictureEntry> Entries(int page) =>
        places.Select(place => place.Picture.At(page, place.X, place.Y));

    public PicturePage ToPage()
    {
        var page = new PicturePage(width, rowY + rowHeight, new byte[width * (rowY + rowHeight) * 4]);
        foreach (var (picture, x, y) in places)
        {
            Copy(picture, page, x, y);
        }

        return page;
    }

    private static void Copy(DrawnPicture picture, PicturePage page, int left, int top)
    {
        var pixels = picture.Pixels;
        var bytes = pixels.GetPixelSpan();
        for (var y = -Padding; y < pixels.Height + Padding; y++)
        {
            var from = bytes.Slice(Math.Clamp(y, 0, pixels.Height - 1) * pixels.RowBytes, pixels.Width * 4);
            var to = page.Pixels.AsSpan(
                ((top + y) * page.Width + left - Padding) * 4,
                (pixels.Width + 2 * Padding) * 4
            );
            from.CopyTo(to[(Padding * 4)..]);
            for (var x = 0; x < Padding; x++)
            {
                from[..4].CopyTo(to[(x * 4)..]);
                from[^4..].CopyTo(to[((Padding + pixels.Width + x) * 4)..]);
            }
        }
    }
}
