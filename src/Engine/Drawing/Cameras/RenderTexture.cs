namespace Corvella.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    /// <summary>The card's number for its drawing side; 0 until it is first used.</summary>
    internal uint Framebuffer { get; set; }
}
