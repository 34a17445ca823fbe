using System.Numerics;

namespace Corvella.Engine;

/// <summary>Where one picture stands on its page and how it is drawn; lengths but the region are in units of the drawing, which are canvas units.</summary>
/// <param name="Name">The picture's name in the game: its path under the art folder, without extension.</param>
/// <param name="Page">Number of its page in the index.</param>
/// <param name="X">Left edge on the page, in pixels.</param>
/// <param name="Y">Upper edge on the page, in pixels from the top.</param>
/// <param name="Width">Width on the page, in pixels.</param>
/// <param name="Height">Height on the page, in pixels.</param>
/// <param name="Size">Size of the whole drawing, with the transparent border that was left out.</param>
/// <param name="Outset">How far the pixels reach past the drawing at the left, bottom, right and top: below 0 where transparent border was left out, above 0 for shadows.</param>
/// <param name="Pivot">The point that stands on the object's position, (0, 0) being the lower left corner and (1, 1) the upper right.</param>
/// <param name="Border">What doesn't stretch at the left, bottom, right and top of a nine-slice picture; all 0 for others.</param>
public readonly record struct PictureEntry(
    string Name,
    int Page,
    int X,
    int Y,
    int Width,
    int Height,
    Vector2 Size,
    Vector4 Outset,
    Vector2 Pivot,
    Vector4 Border
);
