namespace Corvella.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTexture(int width, int height)
        : base(width, height) => HasMipmaps = false;

    /// <summary>The card's number for its drawing side; 0 until it is first used.</summary>
    internal uint Framebuffer { get; set; }
}
