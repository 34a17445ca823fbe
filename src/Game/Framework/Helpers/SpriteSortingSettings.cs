using Corvella.Engine;

namespace VxMatch3;

/// <summary>Where something is drawn: a layer, and the order within it.</summary>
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
