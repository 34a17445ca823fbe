namespace Corvella.Engine;

/// <summary>How a sprite fills a frame of another size.</summary>
public enum SpriteMode
{
    /// <summary>The middle is stretched between the borders or, without borders, the whole sprite.</summary>
    Stretched,

    /// <summary>The middle is repeated between the borders at its own size.</summary>
    Tiled,
}
