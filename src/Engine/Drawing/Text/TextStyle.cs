using System.Numerics;

namespace Corvella.Engine;

/// <summary>How a text looks; lengths are in canvas units.</summary>
public sealed record TextStyle
{
    public static readonly TextStyle Default = new();

    /// <summary>None shows nothing.</summary>
    public Font? Font { get; init; }

    /// <summary>The font size, as drawing programs count it.</summary>
    public float Size { get; init; } = 48;

    public Color Color { get; init; } = Color.White;

    public float OutlineWidth { get; init; }

    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>Where the shadow falls; none without <see cref="ShadowColor"/>.</summary>
    public Vector2 ShadowOffset { get; init; } = new(0, -4);

    public Color ShadowColor { get; init; } = Color.Clear;

    public float ShadowBlur { get; init; }

    /// <summary>0 left, 0.5 in the middle, 1 right.</summary>
    public float AlignX { get; init; } = 0.5f;

    /// <summary>0 at the bottom, 0.5 in the middle, 1 at the top.</summary>
    public float AlignY { get; init; } = 0.5f;

    public bool Wraps { get; init; }

    /// <summary>Makes wrapped lines about equally long, so that the last one is rarely a single word.</summary>
    public bool BalancesLines { get; init; }

    /// <summary>A text too large for its frame is made smaller, down to this size; 0 leaves it as it is.</summary>
    public float SmallestSize { get; init; }

    public float LetterSpacing { get; init; }

    /// <summary>Distance of the lines as a multiple of the size.</summary>
    public float LineSpacing { get; init; } = 1;
}
