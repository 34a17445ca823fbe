using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Wraps a part of a payment screen, and shows it.</summary>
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
