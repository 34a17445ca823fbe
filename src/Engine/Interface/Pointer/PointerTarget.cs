namespace Corvella.Engine;

/// <summary>
/// Takes the pointer over the rectangle of its object, so that nothing behind it does. Widgets override what they answer;
/// by itself it is the ground of a panel.
/// </summary>
public class PointerTarget : Component
{
    /// <summary>Whether drags that begin here, or on a widget below, are this target's.</summary>
    protected internal virtual bool TakesDrags => false;

    /// <summary>How far the pointer must move before it drags, in canvas units.</summary>
    protected internal virtual float DragThreshold => 16;

    protected internal virtual void OnPointerDown(PointerEvent pointer) { }

    protected internal virtual void OnPointerUp(PointerEvent pointer) { }

    /// <summary>Released where it was pressed.</summary>
    protected internal virtual void OnClick(PointerEvent pointer) { }

    protected internal virtual void OnBeginDrag(PointerEvent pointer) { }

    protected internal virtual void OnDrag(PointerEvent pointer) { }

    /// <summary>Something dragged was let go here; comes before that one's <see cref="OnEndDrag"/>.</summary>
    protected internal virtual void OnDrop(PointerEvent pointer) { }

    protected internal virtual void OnEndDrag(PointerEvent pointer) { }

    /// <summary>The mouse wheel was turned here, or on a widget below; true when that was of use.</summary>
    protected internal virtual bool OnWheel(float lines) => false;

    /// <summary>Able to answer now: switched on and not disabled by a group above.</summary>
    internal bool CanAnswer => IsRunning && CanvasGroup.IsInteractableAt(Object);
}
