namespace Corvella.Engine;

/// <summary>
/// Hides the parts of its object and its children that are outside a rectangle, for lists that scroll. The rectangle is
/// always upright in the window, even if a parent is turned.
/// </summary>
public sealed class RectangleMask : Component
{
    /// <summary>The rectangle in the object's space.</summary>
    public Rect Frame { get; set; }
}
