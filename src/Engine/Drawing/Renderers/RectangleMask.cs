namespace Corvella.Engine;

/// <summary>
/// Hides everything outside a rectangle, on its object and the object's children. Lists that scroll need this. The
/// rectangle is always upright in the window, even if a parent is turned.
/// </summary>
public sealed class RectangleMask : Component
{
    /// <summary>The rectangle in the object's space.</summary>
    public Rect Frame { get; set; }
}
