namespace Corvella.Engine;

/// <summary>
/// Changes all colours of a picture: the hue is turned by a fraction of the colour circle, saturation and brightness
/// are multiplied, and the result is mixed with white for flashes.
/// </summary>
public readonly record struct ColorAdjustment(float Hue, float Saturation, float Brightness, float Whiteness = 0)
{
    public static readonly ColorAdjustment Neutral = new(0, 1, 1);
}
