using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Wraps a small part of a payment screen, which is shown from then on.</summary>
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
