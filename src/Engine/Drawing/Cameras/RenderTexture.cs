namespace Corvella.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    /// <summary>Shows what masks cut off as a window does, which takes more memory.</summary>
    internal bool TakesMasks { get; init; }

    /// <summary>The card's number for its drawing side; 0 until it is first used.</summary>
    internal uint Framebuffer { get; set; }

    /// <summary>What it needs to take models; none until the first are drawn.</summary>
    internal ModelBuffer? ModelBuffer { get; set; }

    internal bool IsReleased { get; private set; }

    /// <summary>Ends its use. The card keeps it until the next frame, since the last one may be drawn once more.</summary>
    public void Release() => IsReleased = true;
}
