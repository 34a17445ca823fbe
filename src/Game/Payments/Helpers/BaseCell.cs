using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>A part of a payment screen that can be shown and hidden.</summary>
public class BaseCell
{
    public BaseCell(SceneObject wrapped)
    {
        Object = wrapped;
        activeSelf = true;
    }

    public SceneObject Object { get; }

    public bool activeSelf
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }
}
