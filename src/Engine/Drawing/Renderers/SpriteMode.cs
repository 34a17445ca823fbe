namespace Corvella.Engine;

/// <summary>How a sprite fills a frame of another size.</summary>
public enum SpriteMode
{
    /// <summary>
    /// The borders keep their width, and the middle is stretched. Without borders, the whole sprite is stretched.
    /// </summary>
    Stretched,

    /// <summary>Borders and middle are repeated at their own size.</summary>
    Tiled,
}
