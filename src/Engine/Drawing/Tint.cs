namespace Corvella.Engine;

/// <summary>How the colours of a drawn picture are changed; light is laid on light when it is additive.</summary>
public readonly record struct Tint(Color Color, ColorAdjustment Adjustment, bool IsAdditive = false)
{
    public static readonly Tint None = new(Color.White, ColorAdjustment.Neutral);

    public Tint(Color color)
        : this(color, ColorAdjustment.Neutral) { }
}
