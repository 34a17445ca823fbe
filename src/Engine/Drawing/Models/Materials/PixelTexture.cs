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

    /// <summary>Says that the pixels have changed; the next frame shows them.</summary>
    public void Apply() => Version++;

    /// <summary>Gives back what the card holds of it.</summary>
    public void Release() => (Owner as GraphicsDevice)?.Unload(this);
}
