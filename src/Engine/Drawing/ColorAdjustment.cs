namespace Corvella.Engine;

/// <summary>
/// Changes the colours of a picture as a whole: hue turned by a fraction of the colour circle, saturation and
/// brightness multiplied, and mixed with white for flashes.
/// </summary>
public readonly record struct ColorAdjustment(float Hue, float Saturation, float Brightness, float Whiteness = 0)
{
    public static readonly ColorAdjustment Neutral = new(0, 1, 1);
}
