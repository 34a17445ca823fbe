namespace Corvella.AssetBuilder;

/// <summary>A soft shadow made from a picture's outline; lengths are in units of the drawing.</summary>
public sealed class ShadowSettings
{
    public float Blur { get; init; }

    public float Right { get; init; }

    public float Down { get; init; }

    public float Strength { get; init; } = 0.5f;
}
