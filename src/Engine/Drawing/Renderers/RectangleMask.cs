namespace Corvella.Engine;

/// <summary>
/// Cuts off what its object's tree shows outside a rectangle, for lists that scroll. The rectangle stands upright in the
/// window, whatever turns above it.
/// </summary>
public sealed class RectangleMask : Component
{
    /// <summary>In the object's space.</summary>
    public Rect Frame { get; set; }
}
