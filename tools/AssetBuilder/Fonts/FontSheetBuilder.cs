using System.Numerics;
using Corvella.Engine;
using HarfBuzzSharp;
using SkiaSharp;
using Font = Corvella.Engine.Font;

namespace Corvella.AssetBuilder;

/// <summary>
/// Converts the game's font files to one sheet of distance fields, with the sizes of all letters and their kerning.
/// </summary>
public static class FontSheetBuilder
{
    private const int EmTexels = 48;
    private const int Spread = FontSheet.SpreadInTexels;
    private const int SheetWidth = 1024;
    private const string Punctuation = "–—‘’“”•…×∞←→";

    /// <summary>
    /// Builds the sheet. Fonts get their names from their files: "Fredoka_700Bold.ttf" becomes "Fredoka-Bold".
    /// </summary>
    public static void Build(string fontFolder, string outputFile)
    {
        string[] files = [.. Directory.GetFiles(fontFolder, "*.ttf").Order(StringComparer.Ordinal)];
        List<Cell> cells = [];
        for (int font = 0; font < files.Length; font++)
        {
            cells.AddRange(MeasureLetters(files[font], font));
        }

        int height = Arrange(cells);
        byte[] pixels = new byte[SheetWidth * height];
        Parallel.ForEach(cells, cell => Draw(cell, pixels));
        Texture field = new(SheetWidth, height, () => pixels) { IsDistanceField = true };
        List<Font> fonts = [];
        for (int font = 0; font < files.Length; font++)
        {
            fonts.Add(MakeFont(files[font], field, cells.FindAll(cell => cell.Font == font)));
        }

        using FileStream output = File.Create(outputFile);
        FontSheet.Write(output, fonts);
    }

    private static IEnumerable<Cell> MeasureLetters(string file, int font)
    {
        using SKTypeface typeface = SKTypeface.FromFile(file);
        using SKFont drawn = new(typeface, EmTexels);
        foreach (char letter in Letters())
        {
            ushort glyph = drawn.GetGlyph(letter);
            if (glyph == 0)
            {
                continue;
            }

            SKPath? path = drawn.GetGlyphPath(glyph);
            SKRect bounds = path?.TightBounds ?? SKRect.Empty;
            float advance = drawn.GetGlyphWidths([glyph])[0];
            yield return new Cell(font, letter, bounds.IsEmpty ? null : new GlyphOutline(path!), bounds, advance);
        }
    }

    private static IEnumerable<char> Letters()
    {
        for (char letter = ' '; letter < 0x180; letter++)
        {
            if (!char.IsControl(letter))
            {
                yield return letter;
            }
        }

        foreach (char letter in Punctuation)
        {
            yield return letter;
        }
    }

    /// <summary>Arranges the cells in rows, the tallest first, and returns the sheet's height.</summary>
    private static int Arrange(List<Cell> cells)
    {
        int x = 0;
        int y = 0;
        int rowHeight = 0;
        foreach (Cell cell in cells.Where(cell => cell.Outline is not null).OrderByDescending(cell => cell.Height))
        {
            if (x + cell.Width > SheetWidth)
            {
                x = 0;
                y += rowHeight;
                rowHeight = 0;
            }

            (cell.X, cell.Y) = (x, y);
            x += cell.Width;
            rowHeight = Math.Max(rowHeight, cell.Height);
        }

        return (y + rowHeight + 3) & ~3;
    }

    private static void Draw(Cell cell, byte[] pixels)
    {
        for (int y = 0; cell.Outline is not null && y < cell.Height; y++)
        {
            for (int x = 0; x < cell.Width; x++)
            {
                float distance = cell.Outline.DistanceFrom(new Vector2(cell.Left + x + 0.5f, cell.Top + y + 0.5f));
                float value = 0.5f + (distance / (2 * Spread));
                pixels[((cell.Y + y) * SheetWidth) + cell.X + x] = (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
            }
        }
    }

    private static Font MakeFont(string file, Texture field, List<Cell> cells)
    {
        using SKTypeface typeface = SKTypeface.FromFile(file);
        using SKFont drawn = new(typeface, 1);
        string name = Path.GetFileNameWithoutExtension(file).Replace('_', '-');
        name = string.Concat(name.Where(letter => !char.IsDigit(letter)));
        Font font = new(name, field, Spread / (float)EmTexels, -drawn.Metrics.Ascent, drawn.Metrics.Descent);
        foreach (Cell cell in cells)
        {
            font.Add(cell.Letter, cell.ToGlyph(field));
        }

        AddKerning(font, file);
        return font;
    }

    private static void AddKerning(Font font, string file)
    {
        using Blob blob = Blob.FromFile(file);
        using Face face = new(blob, 0);
        using HarfBuzzSharp.Font shaper = new(face);
        int unitsPerEm = face.UnitsPerEm;
        shaper.SetScale(unitsPerEm, unitsPerEm);
        List<char> letters = [.. font.Letters.Keys.Where(letter => letter < 0x7F)];
        foreach (char left in letters)
        {
            foreach (char right in letters)
            {
                float natural = font[left].Advance + font[right].Advance;
                float closer = (WidthOf(shaper, $"{left}{right}") / (float)unitsPerEm) - natural;
                if (MathF.Abs(closer) > 0.002f)
                {
                    font.AddKerning(left, right, closer);
                }
            }
        }
    }

    private static int WidthOf(HarfBuzzSharp.Font shaper, string text)
    {
        using HarfBuzzSharp.Buffer buffer = new();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer, new Feature(new Tag('l', 'i', 'g', 'a'), 0));
        return buffer.GlyphPositions.Sum(position => position.XAdvance);
    }

    /// <summary>A letter's outline, and its place on the sheet.</summary>
    private sealed class Cell(int font, char letter, GlyphOutline? outline, SKRect bounds, float advance)
    {
        public int Font { get; } = font;

        public char Letter { get; } = letter;

        public GlyphOutline? Outline { get; } = outline;

        public int Left { get; } = (int)MathF.Floor(bounds.Left) - Spread;

        public int Top { get; } = (int)MathF.Floor(bounds.Top) - Spread;

        public int Width { get; } = (int)MathF.Ceiling(bounds.Right) - (int)MathF.Floor(bounds.Left) + (2 * Spread);

        public int Height { get; } = (int)MathF.Ceiling(bounds.Bottom) - (int)MathF.Floor(bounds.Top) + (2 * Spread);

        public int X { get; set; }

        public int Y { get; set; }

        public Glyph ToGlyph(Texture sheet)
        {
            if (Outline is null)
            {
                return new Glyph(default, default, advance / EmTexels);
            }

            Rect frame = new(Left, -(Top + Height), Width, Height);
            Rect ems = new(
                frame.Left / EmTexels,
                frame.Bottom / EmTexels,
                Width / (float)EmTexels,
                Height / (float)EmTexels
            );
            Rect region = new(
                X / (float)sheet.Width,
                1 - ((Y + Height) / (float)sheet.Height),
                Width / (float)sheet.Width,
                Height / (float)sheet.Height
            );
            return new Glyph(ems, region, advance / EmTexels);
        }
    }
}
