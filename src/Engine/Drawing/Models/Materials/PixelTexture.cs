namespace Corvella.Engine;

/// <summary>A texture that the game paints itself, for a material.</summary>
public sealed class PixelTexture : Texture
{
    public PixelTexture(int width, int height)
        : this(width, height, new byte[width * height * 4]) { }

    private PixelTexture(int width, int height, byte[] pixels)
        : base(width, height, () => pixels) => Pixels = pixels;

    /// <summary>RGBA with a byte each. The first row is at the texture coordinate v = 0.</summary>
    public byte[] Pixels { get; }

    /// <summary>The version on the graphics card.</summary>
    internal int LoadedVersion { get; set; }

    /// <summary>The part of the world with all changes since <see cref="LoadedVersion"/>; null if unknown.</summary>
    internal Bounds? ChangedAt { get; private set; }

    /// <summary>Must be called after the pixels were changed, so that the next frame shows them.</summary>
    /// <param name="seenAt">
    /// The part of the world that shows the change. If possible, only this part is drawn again.
    /// </param>
    public void Apply(Bounds? seenAt = null)
    {
        bool hasEarlierChanges = LoadedVersion != Version;
        if (hasEarlierChanges && seenAt is { } area)
        {
            // If the earlier part is unknown, it stays unknown.
            ChangedAt = ChangedAt?.With(area);
        }
        else
        {
            ChangedAt = seenAt;
        }

        Version++;
    }

    public void Release() => (Owner as GraphicsDevice)?.Unload(this);
}
