namespace Corvella.AssetBuilder;

/// <summary>Lays pictures on as few pages as they need: in rows, the highest first.</summary>
internal static class PagePacker
{
    private const int LargestSide = 2048;

    public static List<PageSheet> Pack(List<DrawnPicture> pictures)
    {
        var rows = pictures
            .OrderByDescending(picture => picture.Pixels.Height)
            .ThenBy(picture => picture.Name, StringComparer.Ordinal);
        var sheets = new List<PageSheet>();
        PageSheet? sheet = null;
        foreach (var picture in rows)
        {
            if (sheet is null || !sheet.TryPlace(picture))
            {
                sheet = new PageSheet(WidthFor(pictures), LargestSide);
                sheets.Add(sheet);
                sheet.TryPlace(picture);
            }
        }
        return sheets;
    }

    /// <summary>A square of the pictures' common area, but at least as wide as the widest.</summary>
    private static int WidthFor(List<DrawnPicture> pictures)
    {
        var area = pictures.Sum(picture =>
            (picture.Pixels.Width + 2.0 * PageSheet.Padding) * (picture.Pixels.Height + 2 * PageSheet.Padding)
        );
        var widest = pictures.Max(picture => picture.Pixels.Width) + 2 * PageSheet.Padding;
        return Math.Max(widest, Math.Min(LargestSide, (int)Math.Sqrt(area * 1.05)));
    }
}
