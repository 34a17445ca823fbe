namespace Corvella.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    /// <summary>The card's number for its drawing side; 0 until it is first used.</summary>
    internal uint Framebuffer { get; set; }

    /// <summary>Where models are drawn before they come here; none until the first are.</summary>
    internal SmoothBuffer? Samples { get; set; }

    /// <summary>Gives back what the card holds of it.</summary>
    public void Release() => (Owner as GraphicsDevice)?.Unload(this);
}
