namespace Corvella.Engine;

/// <summary>
/// Shows all objects below its own over everything else, as dialogs cover the board. These objects also take the
/// pointer first.
/// </summary>
public sealed class Overlay : Component
{
    /// <summary>The number that is added to the sorting layers of these objects.</summary>
    public int Layers { get; init; } = 100;
}
