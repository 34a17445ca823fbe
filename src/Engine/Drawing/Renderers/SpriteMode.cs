namespace Corvella.Engine;

/// <summary>How a sprite fills a frame of another size.</summary>
public enum SpriteMode
{
    /// <summary>Its borders keep their width and the middle is stretched; without borders all of it is.</summary>
    Stretched,

    /// <summary>Borders and middle are repeated at their own size.</summary>
    Tiled,
}
