namespace Corvella.Engine;

/// <summary>A texture that the game paints itself, for a material.</summary>
public sealed class PixelTexture : Texture
{
    public PixelTexture(int width, int height)
        : this(width, height, new byte[width * height * 4]) { }

    private PixelTexture(int width, int height, byte[] pixels)
        : base(width, height, () => pixels) => Pixels = pixels;

    /// <summary>RGBA, a byte each; the first row lies where a mesh's v is 0.</summary>
    public byte[] Pixels { get; }

    /// <summary>The version that the card has.</summary>
    internal int LoadedVersion { get; set; }

    /// <summary>Where in the world all that the card doesn't have yet is seen; none if that isn't known.</summary>
    internal Bounds? ChangedAt { get; private set; }

    /// <summary>Says that the pixels have changed; the next frame shows them.</summary>
    /// <param name="seenAt">Where in the world the change shows. The rest of a still picture then isn't drawn again.</param>
    public void Apply(Bounds? seenAt = null)
    {
        ChangedAt = LoadedVersion != Version && seenAt is { } more ? ChangedAt?.With(more) : seenAt;
        Version++;
    }

    /// <summary>Gives back what the card holds of it.</summary>
    public void Release() => (Owner as GraphicsDevice)?.Unload(this);
}
