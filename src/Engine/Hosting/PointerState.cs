using System.Numerics;

namespace Corvella.Engine;

/// <summary>A finger or the mouse (number 0) during one step; positions are in pixels of the window, y up.</summary>
public record struct PointerState(int Id, Vector2 Position, bool IsDown, bool WentDown, bool WentUp)
{
    /// <summary>Whether the pointer moved in this step while it was down.</summary>
    internal bool HasMoved { get; init; }
}
