namespace Corvella.Engine;

/// <summary>
/// Takes the pointer over the rectangle of its object, so that widgets behind it don't. Widgets override the methods
/// for the events that they need. This class itself is used for the background of a panel.
/// </summary>
public class PointerTarget : Component
{
    /// <summary>Whether this widget handles drags that begin on it or on its child widgets.</summary>
    protected internal virtual bool TakesDrags => false;

    /// <summary>How far the pointer must move before it drags, in canvas units.</summary>
    protected internal virtual float DragThreshold => 16;

    protected internal virtual void OnPointerDown(PointerEvent pointer) { }

    protected internal virtual void OnPointerUp(PointerEvent pointer) { }

    /// <summary>Called when the pointer is released over the widget that it pressed.</summary>
    protected internal virtual void OnClick(PointerEvent pointer) { }

    protected internal virtual void OnBeginDrag(PointerEvent pointer) { }

    protected internal virtual void OnDrag(PointerEvent pointer) { }

    /// <summary>
    /// Called when another widget was dragged here and released, before the <see cref="OnEndDrag"/> of that widget.
    /// </summary>
    protected internal virtual void OnDrop(PointerEvent pointer) { }

    protected internal virtual void OnEndDrag(PointerEvent pointer) { }

    /// <summary>
    /// Called when the mouse wheel is turned over this widget or its child widgets. Returns whether this widget has
    /// used it.
    /// </summary>
    protected internal virtual bool OnWheel(float lines) => false;

    /// <summary>Whether the widget reacts now: it is running, and no group above disables it.</summary>
    internal bool CanAnswer => IsRunning && CanvasGroup.IsInteractableAt(Object);
}
