namespace Corvella.Engine;

/// <summary>
/// Lifts everything below its object over what isn't lifted, however high that is sorted: dialogs cover a board. It
/// takes the pointer first, too.
/// </summary>
public sealed class Overlay : Component
{
    /// <summary>Added to the sorting layer of all that it lifts.</summary>
    public int Layers { get; init; } = 100;
}
