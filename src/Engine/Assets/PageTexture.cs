using System.Numerics;
using static Corvella.Engine.PicturePage;

namespace Corvella.Engine;

/// <summary>A page full of pictures, read from its file when it is first drawn, or ahead of that on another thread.</summary>
internal sealed class PageTexture : Texture
{
    /// <summary>The pictures on a page are so far apart that two smaller copies don't mix them.</summary>
    public const int Copies = 2;

    private readonly string path;
    private (int Copy, Task<NativePixels> Pixels)? ahead;

    public PageTexture(string folder, in PageEntry page)
        : base(page.Width, page.Height)
    {
        path = Path.Combine(folder, page.File);
        Repeats = page.Repeats;
    }

    /// <summary>The largest copy that the card has; 0 is the page itself.</summary>
    public int LoadedCopy { get; set; }

    /// <summary>The card may let go of it before the next frame; not at once, since the last one may be drawn again.</summary>
    public bool IsReleased { get; set; }

    public bool IsReadAhead => ahead is { Pixels.IsCompleted: true };

    /// <summary>
    /// A small window needs no more than the halved pages, and they a quarter of the memory. Interfaces are as large as
    /// the window's tighter side allows.
    /// </summary>
    public static int LargestCopyFor(Vector2 screen)
    {
        Vector2 pixelsPerUnit = screen / Canvas.UsualSize;
        return Math.Min(pixelsPerUnit.X, pixelsPerUnit.Y) <= 0.5f ? 1 : 0;
    }

    /// <summary>Starts to read the page on another thread, as finely as a window of that size can show it.</summary>
    public void Prepare(Vector2 screen)
    {
        int largestCopy = LargestCopyFor(screen);
        IsReleased = false;
        DropAllBut(largestCopy);
        if (Owner is null)
        {
            ahead ??= (largestCopy, Task.Run(() => Read(largestCopy)));
        }
    }

    public void Release()
    {
        IsReleased = true;
        DropWhatWasRead();
    }

    /// <summary>The pixels of a copy, followed by the smaller copies. The caller disposes of them.</summary>
    public NativePixels Take(int largestCopy)
    {
        DropAllBut(largestCopy);
        Task<NativePixels>? reading = ahead?.Pixels;
        (ahead, IsReleased) = (null, false);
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

    /// <summary>The window may have changed its size since the reading began.</summary>
    private void DropAllBut(int copy)
    {
        if (ahead?.Copy != copy)
        {
            DropWhatWasRead();
        }
    }

    private void DropWhatWasRead()
    {
        ahead?.Pixels.ContinueWith(static read => read.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        ahead = null;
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
