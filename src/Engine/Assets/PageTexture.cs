using System.Numerics;
using static Corvella.Engine.PicturePage;

namespace Corvella.Engine;

/// <summary>
/// A page with many pictures. Its file is read when the page is first drawn, or earlier on another thread.
/// </summary>
internal sealed class PageTexture : Texture
{
    /// <summary>
    /// How many halved copies (mipmaps) a page has. In a smaller one, neighbouring pictures would mix.
    /// </summary>
    public const int Copies = 2;

    private readonly string path;
    private (int Copy, Task<NativePixels> Pixels)? readAhead;

    public PageTexture(string folder, in PageEntry page)
        : base(page.Width, page.Height)
    {
        path = Path.Combine(folder, page.File);
        Repeats = page.Repeats;
    }

    /// <summary>The largest copy on the graphics card; 0 is the page itself.</summary>
    public int LoadedCopy { get; set; }

    /// <summary>
    /// Whether the graphics card may free the page before the next frame. Until then, the last frame may be drawn
    /// again.
    /// </summary>
    public bool IsReleased { get; set; }

    public bool IsReadAhead => readAhead is { Pixels.IsCompleted: true };

    /// <summary>
    /// Returns the largest copy that a window of this size needs. In a small window, halved pages are enough and take a
    /// quarter of the memory. The interface is scaled to fit the window's tighter side.
    /// </summary>
    public static int LargestCopyFor(Vector2 screen)
    {
        Vector2 pixelsPerUnit = screen / Canvas.UsualSize;
        return Math.Min(pixelsPerUnit.X, pixelsPerUnit.Y) <= 0.5f ? 1 : 0;
    }

    /// <summary>Starts to read the page on another thread, in the size that this screen needs.</summary>
    public void Prepare(Vector2 screen)
    {
        int largestCopy = LargestCopyFor(screen);
        IsReleased = false;
        DropAllBut(largestCopy);
        if (Owner is null)
        {
            readAhead ??= (largestCopy, Task.Run(() => Read(largestCopy)));
        }
    }

    public void Release()
    {
        IsReleased = true;
        DropReadAhead();
    }

    /// <summary>
    /// Returns the pixels of a copy, followed by those of the smaller copies. The caller disposes of them.
    /// </summary>
    public NativePixels Take(int largestCopy)
    {
        DropAllBut(largestCopy);
        Task<NativePixels>? reading = readAhead?.Pixels;
        readAhead = null;
        IsReleased = false;
        try
        {
            return reading?.GetAwaiter().GetResult() ?? Read(largestCopy);
        }
        catch (Exception problem) when (problem is IOException or InvalidDataException)
        {
            Host.Current.Log.Error($"The pictures on '{path}' are shown as gray boxes: {problem.Message}");
            NativePixels gray = RoomFor(largestCopy);
            gray.Span.Fill(0xC0);
            return gray;
        }
    }

    private int BytesOf(int copy) => HalvedSide(Width, copy) * HalvedSide(Height, copy) * 4;

    private NativePixels RoomFor(int largestCopy) =>
        new(Enumerable.Range(largestCopy, Copies + 1 - largestCopy).Sum(BytesOf));

    /// <summary>Drops pixels that were read ahead in another size, as the window may have been resized since.</summary>
    private void DropAllBut(int copy)
    {
        if (readAhead?.Copy != copy)
        {
            DropReadAhead();
        }
    }

    private void DropReadAhead()
    {
        readAhead?.Pixels.ContinueWith(
            static read => read.Result.Dispose(),
            TaskContinuationOptions.OnlyOnRanToCompletion
        );
        readAhead = null;
    }

    private NativePixels Read(int largestCopy)
    {
        using Stream file = Open(path, largestCopy);
        NativePixels pixels = RoomFor(largestCopy);
        Span<byte> rest = pixels.Span;
        try
        {
            file.ReadExactly(rest[..BytesOf(largestCopy)]);
        }
        catch
        {
            pixels.Dispose();
            throw;
        }

        for (int i = largestCopy; i < Copies; i++)
        {
            Halve(rest, HalvedSide(Width, i), HalvedSide(Height, i), rest[BytesOf(i)..]);
            rest = rest[BytesOf(i)..];
        }

        return pixels;
    }
}
