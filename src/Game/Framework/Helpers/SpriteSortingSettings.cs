using Corvella.Engine;

namespace VxMatch3;

/// <summary>The layer in which an object is drawn, and its order in that layer.</summary>
public sealed class SpriteSortingSettings
{
    public int sortingLayerId { get; set; }
    public int sortingOrder { get; set; }

    public void Set(Renderer? renderer)
    {
        if (renderer is not null)
        {
            renderer.SortingLayer = sortingLayerId;
            renderer.SortingOrder = sortingOrder;
        }
    }
}
