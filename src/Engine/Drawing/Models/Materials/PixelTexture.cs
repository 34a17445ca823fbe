namespace Corvella.Engine;

/// <summary>A texture that the game paints itself, for a material.</summary>
public sealed class PixelTexture : Texture
{
    public PixelTexture(int width, int height)
        : this(width, height, new byte[width * height * 4]) { }

    private PixelTexture(int width, int height, byte[] pixels)
        : base(width, height, () => pixels) => Pixels = pixels;

    /// <summary>RGBA with a byte each. The first row is where a mesh's texture coordinate v is 0.</summary>
    public byte[] Pixels { get; }

    /// <summary>The version on the graphics card.</summary>
    internal int LoadedVersion { get; set; }

    /// <summary>
    /// Where in the world the changes are seen that aren't on the graphics card yet; null if that isn't known.
    /// </summary>
    internal Bounds? ChangedAt { get; private set; }

    /// <summary>Must be called after the pixels were changed, so that the next frame shows them.</summary>
    /// <param name="seenAt">
    /// Where in the world the change is seen. The rest of a still picture then isn't drawn again.
    /// </param>
    public void Apply(Bounds? seenAt = null)
    {
        // Earlier changes that aren't on the graphics card yet still count.
        ChangedAt = LoadedVersion != Version && seenAt is { } more ? ChangedAt?.With(more) : seenAt;
        Version++;
    }

    /// <summary>Frees the graphics card's memory of the texture.</summary>
    public void Release() => (Owner as GraphicsDevice)?.Unload(this);
}
