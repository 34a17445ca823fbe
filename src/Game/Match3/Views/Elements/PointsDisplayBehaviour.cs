using Corvella.Engine;

namespace VxMatch3;

/// <summary>The view of points that were won; they move by their transform view.</summary>
/// <param name="number">Stands above all, since a single match is worth reading.</param>
public sealed class PointsDisplayBehaviour(TextRenderer number) : Component
{
    /// <summary>One of many numbers: the blast that they are won by is the better sight.</summary>
    public void GoUnderBlasts()
    {
        number.SortingLayer = 0;
        number.SortingOrder = BoardOrder.Light;
    }
}
