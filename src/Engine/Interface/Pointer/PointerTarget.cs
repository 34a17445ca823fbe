namespace Corvella.Engine;

/// <summary>
/// Receives the pointer's events over the rectangle of its object. Widgets behind it don't receive them. Each widget
/// overrides the methods for the events that it needs. A panel's background uses this class itself, and ignores events.
/// </summary>
public class PointerTarget : Component
{
    /// <summary>Whether this widget handles drags that begin on it or on its child widgets.</summary>
    protected internal virtual bool TakesDrags => false;

    /// <summary>How far the pointer must move before a drag begins, in canvas units.</summary>
    protected internal virtual float DragThreshold => 16;

    protected internal virtual void OnPointerDown(PointerEvent pointer) { }

    protected internal virtual void OnPointerUp(PointerEvent pointer) { }

    /// <summary>Called when the pointer is released over the widget that it pressed.</summary>
    protected internal virtual void OnClick(PointerEvent pointer) { }

    protected internal virtual void OnBeginDrag(PointerEvent pointer) { }

    protected internal virtual void OnDrag(PointerEvent pointer) { }

    /// <summary>Called when another widget was dropped here, before the other's <see cref="OnEndDrag"/>.</summary>
    protected internal virtual void OnDrop(PointerEvent pointer) { }

    protected internal virtual void OnEndDrag(PointerEvent pointer) { }

    /// <summary>Called when the wheel is turned over this widget or its children. Returns whether it reacts.</summary>
    protected internal virtual bool OnWheel(float lines) => false;

    /// <summary>Whether the widget reacts now: it is running, and no group above disables it.</summary>
    internal bool CanAnswer => IsRunning && CanvasGroup.IsInteractableAt(Object);
}
