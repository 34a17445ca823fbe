using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Wraps a small part of a payment screen.</summary>
public class BaseCell(SceneObject wrapped)
{
    public SceneObject Object => wrapped;

    public bool activeSelf
    {
        get => wrapped.ActiveSelf;
        set => wrapped.SetActive(value);
    }
}
