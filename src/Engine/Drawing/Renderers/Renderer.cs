namespace Corvella.Engine;

/// <summary>
/// A component that is seen. What is drawn lies on top of what has a lower sorting layer, then a lower order, then
/// stands earlier in the tree.
/// </summary>
public abstract class Renderer : Component
{
    private int sortingLayer;
    private int sortingOrder;
    private MaskRole maskRole;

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

    /// <summary>Whether it cuts a stencil, or is cut by the stencils drawn before it.</summary>
    public MaskRole MaskRole
    {
        get => maskRole;
        set => maskRole = value;
    }

    /// <summary>Adds what is to be seen; called for each drawn frame, so it neither allocates nor changes the game.</summary>
    protected internal abstract void Draw(DrawList list);

    private void Resort(ref int place, int value)
    {
        if (place != value)
        {
            place = value;
            if (IsRunning)
            {
                Host.Current.Scenes.OrderVersion++;
            }
        }
    }
}
