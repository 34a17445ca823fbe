namespace Corvella.Engine;

/// <summary>
/// A node of the scene tree: a name, a place in space, components and ordered children. A new object without a
/// parent is inert until it is added to a scene or to a living parent, so that a whole tree can be put together
/// first: <c>new SceneObject("Lamp") { Components = [new SpriteRenderer { ... }], Children = [...] }</c>.
/// </summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool activeSelf = true;

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        if (parent is not null)
        {
            SetParent(parent);
        }
    }

    public string Name { get; set; }

    /// <summary>A number from 0 to 31 by which cameras choose what they show.</summary>
    public int Layer { get; set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The scene that a root object stands in; for others that of their root.</summary>
    public Scene? Scene => Parent is null ? OwnScene : Parent.Scene;

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children
    {
        get => children;
        init
        {
            foreach (SceneObject child in value)
            {
                child.SetParent(this);
            }
        }
    }

    public IReadOnlyList<Component> Components
    {
        get => components;
        init
        {
            foreach (Component component in value)
            {
                Add(component);
            }
        }
    }

    /// <summary>The object's own switch, whatever its parents' say.</summary>
    public bool ActiveSelf
    {
        get => activeSelf;
        init => SetActive(value);
    }

    /// <summary>Switched on with all its parents, in a loaded scene.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>The object's place among its siblings.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is { } siblings)
            {
                siblings.Remove(this);
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
                Host.Current.Scenes.OrderVersion++;
            }
        }
    }

    internal Scene? OwnScene { get; set; }

    internal List<SceneObject> ChildList => children;

    private List<SceneObject>? Siblings => Parent is null ? OwnScene?.RootList : Parent.children;

    public void SetActive(bool active)
    {
        if (activeSelf != active && !IsDestroyed)
        {
            activeSelf = active;
            FollowActivity();
        }
    }

    public void SetParent(SceneObject? parent, bool keepWorldPlace = false)
    {
        if (parent == Parent || IsDestroyed)
        {
            return;
        }

        WorldPlace? place = keepWorldPlace ? CurrentWorldPlace() : null;
        Siblings?.Remove(this);
        OwnScene = parent is null ? Scene : null;
        Parent = parent;
        parent?.children.Add(this);
        OwnScene?.RootList.Add(this);
        if (place is { } kept)
        {
            SetWorldPlace(kept);
        }

        MarkMoved();
        for (int i = 0; i < components.Count; i++)
        {
            components[i].OnNewParent(keepWorldPlace);
        }

        if (ActiveInTree)
        {
            Host.Current.Scenes.OrderVersion++;
        }

        FollowActivity();
    }

    /// <summary>Takes the object out of its parent and lets it live on when its scene is unloaded.</summary>
    public void KeepAcrossScenes() => Host.Current.Scenes.Kept.Add(this);

    public T Add<T>()
        where T : Component, new() => Add(new T());

    public T Add<T>(T component)
        where T : Component
    {
        component.AttachTo(this);
        components.Add(component);
        component.OnNewParent(keptWorldPlace: false);
        component.FollowActivity();
        return component;
    }

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (Component component in components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public void GetAll<T>(List<T> found)
        where T : class
    {
        foreach (Component component in components)
        {
            if (component is T match)
            {
                found.Add(match);
            }
        }
    }

    /// <summary>The nearest component of a class or interface on this object or above it.</summary>
    public T? GetInParents<T>()
        where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>The first component of a class or interface on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false, Predicate<T>? fits = null)
        where T : class
    {
        if (!includeInactive && !activeSelf)
        {
            return null;
        }

        T? found = Get<T>() is { } own && fits?.Invoke(own) != false ? own : null;
        for (int i = 0; found is null && i < children.Count; i++)
        {
            found = children[i].GetInChildren(includeInactive, fits);
        }

        return found;
    }

    /// <summary>All components of a class or interface on this object and below it, depth first.</summary>
    public List<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        List<T> found = [];
        GetAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>The same, added to a list that the caller keeps.</summary>
    public void GetAllInChildren<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !activeSelf)
        {
            return;
        }

        GetAll(found);
        foreach (SceneObject child in children)
        {
            child.GetAllInChildren(found, includeInactive);
        }
    }

    /// <summary>Ends the object with its components and children; every reference to it reads as missing from now on.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
        {
            return;
        }

        Siblings?.Remove(this);
        DieWithChildren();
        Parent = null;
        OwnScene = null;
        if (Host.IsPresent)
        {
            Host.Current.Scenes.OrderVersion++;
        }
    }

    public override string ToString() => Name;

    internal void Forget(Component component) => components.Remove(component);

    /// <summary>Passes a change of activity on to the components and children, parents first.</summary>
    internal void FollowActivity()
    {
        bool active = activeSelf && !IsDestroyed && (Parent?.ActiveInTree ?? OwnScene is { IsActive: true });
        if (active == ActiveInTree)
        {
            return;
        }

        ActiveInTree = active;
        Host.Current.Scenes.OrderVersion++;

        // Callbacks may add, remove and switch: walk by index and stop when the state has turned again.
        for (int i = 0; i < components.Count && ActiveInTree == active; i++)
        {
            components[i].FollowActivity();
        }

        for (int i = 0; i < children.Count && ActiveInTree == active; i++)
        {
            children[i].FollowActivity();
        }
    }

    private void DieWithChildren()
    {
        ActiveInTree = false;
        for (int i = components.Count - 1; i >= 0; i--)
        {
            components[i].Die();
        }

        while (children.Count > 0)
        {
            SceneObject child = children[^1];
            children.RemoveAt(children.Count - 1);
            child.DieWithChildren();
            child.Parent = null;
        }

        IsDestroyed = true;
    }
}
