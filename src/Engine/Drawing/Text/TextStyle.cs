using System.Numerics;

namespace Corvella.Engine;

/// <summary>The look of a text. Lengths are in canvas units.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    /// <summary>The font. If null, nothing is shown.</summary>
    public Font? Font { get; init; }

    public float Size { get; init; } = 48;

    public Color Color { get; init; } = Color.White;

    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>The shadow's offset from the text. There is no shadow without a <see cref="ShadowColor"/>.</summary>
    public Vector2 ShadowOffset { get; init; } = new(0, -4);

    public Color ShadowColor { get; init; } = Color.Clear;

    public float ShadowBlur { get; init; }

    /// <summary>0 is left, 0.5 the middle, 1 right.</summary>
    public float AlignX { get; init; } = 0.5f;

    /// <summary>0 is the bottom, 0.5 the middle, 1 the top.</summary>
    public float AlignY { get; init; } = 0.5f;

    public bool Wraps { get; init; }

    /// <summary>Whether all lines get about the same length, so that the last is rarely a single word.</summary>
    public bool BalancesLines { get; init; }

    /// <summary>The smallest font size to which a text is shrunk to fit its frame; 0 for no shrinking.</summary>
    public float SmallestSize { get; init; }

    public float LetterSpacing { get; init; }

    /// <summary>The distance between lines, as a multiple of the font's own.</summary>
    public float LineSpacing { get; init; } = 1;
}
