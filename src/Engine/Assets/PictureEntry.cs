using System.Numerics;

namespace Corvella.Engine;

/// <summary>
/// A picture in the picture index. Its rectangle on the page is in pixels from the top left. All other lengths are in
/// canvas units.
/// </summary>
/// <param name="Name">The picture's path in the art folder, without extension.</param>
/// <param name="Page">The number of the page in the index.</param>
/// <param name="Size">The size of the whole drawing, with the transparent rim that the page leaves out.</param>
/// <param name="Outset">
/// How far the pixels reach beyond the drawing: above 0 for shadows, below 0 where a transparent rim was left out.
/// </param>
/// <param name="Pivot">
/// The point of the picture that is drawn at the object's position, 0..1 from the lower left.
/// </param>
/// <param name="Border">The edges that keep their size when the picture is stretched; all 0 if there are none.</param>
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
