using System.Numerics;

namespace Corvella.Engine;

/// <summary>Where one picture stands on its page, in pixels from the top left, and how it is drawn, in units of its drawing, which are canvas units.</summary>
/// <param name="Name">Its path under the art folder, without extension.</param>
/// <param name="Page">Number of its page in the index.</param>
/// <param name="Size">The whole drawing, with the transparent rim that was left out.</param>
/// <param name="Outset">How far the pixels reach past the drawing: below 0 where a rim was left out, above 0 for shadows.</param>
/// <param name="Pivot">The point that stands on the object, 0..1 from the lower left.</param>
/// <param name="Border">What doesn't stretch; all 0 for pictures that stretch as a whole.</param>
public readonly record struct PictureEntry(
    string Name,
    int Page,
    int X,
    int Y,
    int Width,
    int Height,
    Vector2 Size,
    Edges Outset,
    Vector2 Pivot,
    Edges Border
);
