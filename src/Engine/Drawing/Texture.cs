namespace Corvella.Engine;

/// <summary>
/// A picture for the graphics card: premultiplied RGBA, row by row from the top. The pixels are read when the picture
/// is first drawn, and freed once the card has them.
/// </summary>
public class Texture(int width, int height, Func<byte[]>? readPixels = null)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Whether the picture repeats beyond its edges, as on belts that scroll.</summary>
    public bool Repeats { get; init; }

    /// <summary>Whether the pixels are distances to outlines instead of colours, as in fonts.</summary>
    public bool IsDistanceField { get; init; }

    /// <summary>The graphics card's number for the texture, once it is loaded.</summary>
    internal uint Handle { get; set; }

    /// <summary>The device that has loaded the picture; null before it is first drawn.</summary>
    internal object? Owner { get; set; }

    /// <summary>Increases when the content changes, so that pictures with this texture are drawn again.</summary>
    internal int Version { get; set; }

    internal byte[]? TakePixels() => readPixels?.Invoke();
}
