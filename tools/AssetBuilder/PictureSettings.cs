namespace Corvella.AssetBuilder;

/// <summary>How one picture is made.</summary>
public sealed class PictureSettings
{
    /// <summary>Pixels for each unit of the drawing; the folder's if missing.</summary>
    public float? Scale { get; init; }

    /// <summary>The page that it shares with others of the same value, so that it is loaded only when it is wanted; the folder's main page if missing.</summary>
    public string? Page { get; init; }

    /// <summary>Goes on without a seam past its edges, for belts that run; such a picture has a page of its own.</summary>
    public bool Repeats { get; init; }

    /// <summary>Keeps its transparent rim, for pictures that cover a mesh.</summary>
    public bool Whole { get; init; }

    /// <summary>What doesn't stretch at the left, top, right and bottom.</summary>
    public float[]? Border { get; init; }

    /// <summary>The point that stands on the object's position; the middle if missing.</summary>
    public float[]? Pivot { get; init; }

    /// <summary>How many pictures stand side by side in the drawing, as the moments of an effect; they are named "-1", "-2" and on.</summary>
    public int Columns { get; init; } = 1;

    public ShadowSettings? Shadow { get; init; }

    /// <summary>True for pictures that throw no shadow though the folder's others do.</summary>
    public bool Flat { get; init; }
}
