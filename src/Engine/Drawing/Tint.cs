namespace Corvella.Engine;

/// <summary>
/// How the colours of a picture are changed when it is drawn. An additive picture is added to the colours behind it,
/// like light.
/// </summary>
public readonly record struct Tint(Color Color, ColorAdjustment Adjustment, bool IsAdditive = false)
{
    public static readonly Tint None = new(Color.White, ColorAdjustment.Neutral);

    public Tint(Color color)
        : this(color, ColorAdjustment.Neutral) { }
}
