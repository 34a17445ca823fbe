namespace Corvella.Engine;

/// <summary>
/// A picture for the graphics card: premultiplied RGBA, row by row from the top. Its size is known at once; the pixels
/// are asked for when it is first drawn, and given back once the card has them.
/// </summary>
public class Texture(int width, int height, Func<byte[]>? readPixels = null)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Repeats beyond its edges; for belts and ramps that scroll.</summary>
    public bool Repeats { get; init; }

    /// <summary>Holds distances to outlines instead of colours, as fonts do.</summary>
    public bool IsDistanceField { get; init; }

    /// <summary>The card's number for it, once its owner has it.</summary>
    internal uint Handle { get; set; }

    /// <summary>The device that has the picture; none before it is first drawn.</summary>
    internal object? Owner { get; set; }

    /// <summary>Goes up when the content changes, so that a picture showing it is drawn anew.</summary>
    internal int Version { get; set; }

    internal byte[]? TakePixels() => readPixels?.Invoke();
}
