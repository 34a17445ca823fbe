namespace Corvella.Engine;

/// <summary>How a sprite fills a frame of another size.</summary>
public enum SpriteMode
{
    /// <summary>The middle is stretched between the borders. Without borders, the whole sprite is stretched.</summary>
    Stretched,

    /// <summary>The middle is repeated between the borders at its own size.</summary>
    Tiled,
}
