using System.Numerics;

namespace Corvella.Engine;

/// <summary>What a finger or the mouse is doing to the interface; one lives from its press to its release.</summary>
public sealed class PointerEvent
{
    internal PointerEvent(int pointerId, Vector2 position, Camera camera)
    {
        PointerId = pointerId;
        Camera = camera;
        PressPosition = Position = LastPosition = position;
    }

    /// <summary>0 is the mouse.</summary>
    public int PointerId { get; }

    /// <summary>In pixels of the window from its lower left.</summary>
    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; }

    /// <summary>Where the pointer was at the event before.</summary>
    public Vector2 LastPosition { get; internal set; }

    /// <summary>The camera through which the pressed widget is seen.</summary>
    public Camera Camera { get; }

    /// <summary>The pointer on the plane of the canvas.</summary>
    public Vector3 WorldPosition => Camera.ScreenToWorld(Position);

    /// <summary>The widget that was pressed and will be clicked, unless a drag takes the pointer from it.</summary>
    public PointerTarget? Pressed { get; internal set; }

    /// <summary>The widget that is being dragged.</summary>
    public PointerTarget? Dragged { get; internal set; }
}
