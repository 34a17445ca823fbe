namespace Corvella.Engine;

/// <summary>
/// How the colours of a picture are changed when it is drawn. If it is additive, its light is added to the picture
/// behind it.
/// </summary>
public readonly record struct Tint(Color Color, ColorAdjustment Adjustment, bool IsAdditive = false)
{
    public static readonly Tint None = new(Color.White, ColorAdjustment.Neutral);

    public Tint(Color color)
        : this(color, ColorAdjustment.Neutral) { }
}
