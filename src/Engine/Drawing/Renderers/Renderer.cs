namespace Corvella.Engine;

/// <summary>
/// A visible component. Renderers are sorted by layer, then by order, then by their position in the tree. The last one
/// is on top.
/// </summary>
public abstract class Renderer : Component
{
    private int sortingLayer;
    private int sortingOrder;

    public int SortingLayer
    {
        get => sortingLayer;
        set => Resort(ref sortingLayer, value);
    }

    public int SortingOrder
    {
        get => sortingOrder;
        set => Resort(ref sortingOrder, value);
    }

    /// <summary>Whether the renderer makes a stencil, or is cut by the stencils drawn before it.</summary>
    public MaskRole MaskRole { get; set; }

    /// <summary>
    /// Adds the renderer's picture to a list. Called for each drawn frame, so it must not allocate memory or change the
    /// game.
    /// </summary>
    protected internal abstract void Draw(DrawList list);

    private void Resort(ref int key, int value)
    {
        if (key != value)
        {
            key = value;
            if (IsRunning)
            {
                Host.Current.Scenes.OrderVersion++;
            }
        }
    }
}
