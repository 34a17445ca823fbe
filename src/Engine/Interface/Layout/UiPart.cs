namespace Corvella.Engine;

/// <summary>A component or a child of an interface object, so that one list can contain both.</summary>
public readonly struct UiPart
{
    private readonly object part;

    private UiPart(object part) => this.part = part;

    public static implicit operator UiPart(Component component) => new(component);

    public static implicit operator UiPart(SceneObject child) => new(child);

    public static implicit operator UiPart(SceneObject[] children) => new(children);

    internal void AddTo(SceneObject owner)
    {
        switch (part)
        {
            case Component component:
                owner.Add(component);
                break;
            case SceneObject child:
                child.SetParent(owner);
                break;
            case SceneObject[] children:
                Array.ForEach(children, child => child.SetParent(owner));
                break;
        }
    }
}
