using System.Numerics;

namespace Corvella.Engine;

/// <summary>A finger or the mouse during one step. The position is in pixels from the window's lower left.</summary>
public record struct PointerState(int Id, Vector2 Position, bool IsDown, bool WentDown, bool WentUp)
{
    internal const int MouseId = 0;

    /// <summary>Whether the pointer moved in this step while it was down.</summary>
    internal bool HasMoved { get; init; }
}
