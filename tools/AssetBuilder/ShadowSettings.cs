namespace Corvella.AssetBuilder;

/// <summary>The soft shadow of a picture. Lengths are in units of the drawing.</summary>
public sealed class ShadowSettings
{
    public float Blur { get; init; }

    public float Right { get; init; }

    public float Down { get; init; }

    public float Strength { get; init; } = 0.5f;
}
