using System.Numerics;
using Corvella.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Corvella.AssetBuilder;

/// <summary>Draws the picture in an SVG or PNG file at the size in which the game shows it, and its shadow.</summary>
internal static class PictureRenderer
{
    private static readonly SKColor ShadowColour = new(0x2A, 0x1A, 0x4A);

    /// <summary>
    /// The size of a shadow's pixels, as a share of its blur. They can be large, because a shadow is soft.
    /// </summary>
    private const float ShadowFineness = 0.45f;

    /// <summary>
    /// Pixels up to this alpha are left out: the player can't see them, and drawing them would cost time.
    /// </summary>
    private const byte Invisible = 3;

    public static bool CanDraw(string file) => Path.GetExtension(file) is ".svg" or ".png";

    public static List<DrawnPicture> Draw(
        string file,
        string name,
        PictureSettings settings,
        float scale,
        ShadowSettings? shadow
    )
    {
        using SKSvg svg = new();
        using SKPicture? photograph = Path.GetExtension(file) == ".png" ? ReadPng(file) : null;
        if ((photograph ?? ReadSvg(file, svg)) is not { } picture || picture.CullRect.IsEmpty)
        {
            throw new AssetException(file, "nothing can be drawn from this file.");
        }

        List<DrawnPicture> result = [];
        SKRect whole = picture.CullRect;
        float width = whole.Width / settings.Columns;
        for (int i = 0; i < settings.Columns; i++)
        {
            SKRect frame = new(whole.Left + i * width, whole.Top, whole.Left + (i + 1) * width, whole.Bottom);
            AddWithShadow(
                result,
                picture,
                frame,
                settings.Columns == 1 ? name : $"{name}-{i + 1}",
                settings,
                scale,
                shadow
            );
        }

        return result;
    }

    private static SKPicture? ReadSvg(string file, SKSvg svg)
    {
        SvgCheck.Check(file);
        return svg.Load(file);
    }

    private static SKPicture ReadPng(string file)
    {
        using SKImage image =
            SKImage.FromEncodedData(file) ?? throw new AssetException(file, "this is no PNG picture.");
        using SKPictureRecorder recorder = new();
        SKCanvas canvas = recorder.BeginRecording(SKRect.Create(image.Width, image.Height));
        canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKCubicResampler.Mitchell));
        return recorder.EndRecording();
    }

    private static void AddWithShadow(
        List<DrawnPicture> result,
        SKPicture picture,
        SKRect frame,
        string name,
        PictureSettings settings,
        float scale,
        ShadowSettings? shadow
    )
    {
        result.Add(Trim(name, Paint(picture, frame, scale, null), scale, frame, frame, settings));
        if (shadow is null)
        {
            return;
        }

        float shadowScale = Math.Min(scale, 1 / (ShadowFineness * shadow.Blur));
        float reach = 3 * shadow.Blur;
        SKRect area = new(
            frame.Left - reach,
            frame.Top - reach,
            frame.Right + reach + shadow.Right,
            frame.Bottom + reach + shadow.Down
        );
        result.Add(
            Trim(name + "-shadow", Paint(picture, area, shadowScale, shadow), shadowScale, frame, area, settings)
        );
    }

    private static SKBitmap Paint(SKPicture picture, SKRect area, float scale, ShadowSettings? shadow)
    {
        int width = (int)MathF.Ceiling(area.Width * scale);
        int height = (int)MathF.Ceiling(area.Height * scale);
        SKBitmap pixels = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using SKCanvas canvas = new(pixels);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.Translate(-area.Left, -area.Top);
        if (shadow is null)
        {
            canvas.DrawPicture(picture);
            return pixels;
        }

        SKColor colour = ShadowColour.WithAlpha((byte)(255 * shadow.Strength));
        using SKImageFilter filter = SKImageFilter.CreateDropShadowOnly(
            shadow.Right,
            shadow.Down,
            shadow.Blur,
            shadow.Blur,
            colour
        );
        using SKPaint paint = new() { ImageFilter = filter };
        canvas.SaveLayer(paint);
        canvas.DrawPicture(picture);
        canvas.Restore();
        return pixels;
    }

    /// <summary>
    /// Cuts off the transparent border, except for one pixel. That one keeps the edges soft when the picture is
    /// rotated.
    /// </summary>
    private static DrawnPicture Trim(
        string name,
        SKBitmap pixels,
        float scale,
        SKRect frame,
        SKRect area,
        PictureSettings settings
    )
    {
        SKRectI region = settings.Repeats || settings.Whole ? pixels.Info.Rect : FindContent(pixels);
        SKBitmap content = new(new SKImageInfo(region.Width, region.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (SKCanvas canvas = new(content))
        {
            canvas.DrawBitmap(pixels, -region.Left, -region.Top, SKSamplingOptions.Default);
        }

        Edges outset = new(
            frame.Left - (area.Left + region.Left / scale),
            area.Top + region.Bottom / scale - frame.Bottom,
            area.Left + region.Right / scale - frame.Right,
            frame.Top - (area.Top + region.Top / scale)
        );
        pixels.Dispose();
        return new DrawnPicture(
            name,
            content,
            new Vector2(frame.Width, frame.Height),
            outset,
            ToBorder(settings.Border),
            settings
        );
    }

    private static SKRectI FindContent(SKBitmap pixels)
    {
        Span<byte> bytes = pixels.GetPixelSpan();
        int left = pixels.Width;
        int top = pixels.Height;
        int right = -1;
        int bottom = -1;
        for (int y = 0; y < pixels.Height; y++)
        {
            for (int x = 0; x < pixels.Width; x++)
            {
                if (bytes[y * pixels.RowBytes + x * 4 + 3] <= Invisible)
                {
                    continue;
                }

                left = Math.Min(left, x);
                right = Math.Max(right, x);
                top = Math.Min(top, y);
                bottom = Math.Max(bottom, y);
            }
        }

        if (right < 0)
        {
            return new SKRectI(0, 0, 1, 1);
        }

        return new SKRectI(
            Math.Max(left - 1, 0),
            Math.Max(top - 1, 0),
            Math.Min(right + 2, pixels.Width),
            Math.Min(bottom + 2, pixels.Height)
        );
    }

    private static Edges ToBorder(float[]? border) =>
        border is null ? Edges.None : new Edges(Left: border[0], Bottom: border[3], Right: border[2], Top: border[1]);
}
