namespace Corvella.AssetBuilder;

/// <summary>How one picture is drawn.</summary>
public sealed class PictureSettings
{
    /// <summary>How many pixels a unit of the drawing has; if null, the folder's setting counts.</summary>
    public float? Scale { get; init; }

    /// <summary>
    /// The name of a page for pictures that are needed together, so that it is loaded only with them; if null, the
    /// folder's main page.
    /// </summary>
    public string? Page { get; init; }

    /// <summary>
    /// Whether the picture repeats without a seam, such as a moving belt. Such a picture has its own page.
    /// </summary>
    public bool Repeats { get; init; }

    /// <summary>Whether the picture keeps its transparent border, as pictures on a mesh must.</summary>
    public bool Whole { get; init; }

    /// <summary>The widths of the edges that don't stretch: left, top, right, bottom.</summary>
    public float[]? Border { get; init; }

    /// <summary>The point of the picture that is at the object's position; if null, its centre.</summary>
    public float[]? Pivot { get; init; }

    /// <summary>
    /// How many pictures are side by side in the drawing, such as the frames of an effect. Their names end in "-1",
    /// "-2" and so on.
    /// </summary>
    public int Columns { get; init; } = 1;

    public ShadowSettings? Shadow { get; init; }

    /// <summary>Whether the picture has no shadow although the others in its folder do.</summary>
    public bool Flat { get; init; }
}
