namespace Corvella.Engine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Whether the scene is loaded and its objects run.</summary>
    public bool IsActive { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Moves an object with its children into this scene, as a root.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.OwnScene == this)
        {
            return root;
        }

        root.SetParent(null);
        root.OwnScene?.RootList.Remove(root);
        root.OwnScene = this;
        RootList.Add(root);
        root.UpdateActivity();
        return root;
    }

    /// <summary>Returns the scene's first active component of type T that passes a test.</summary>
    public T? Find<T>(Predicate<T>? fits = null)
        where T : class
    {
        foreach (SceneObject root in RootList)
        {
            if (root.GetInChildren(fits: fits) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    internal void Activate()
    {
        IsActive = true;

        // The loop needs a copy of the list: a root that wakes may move to another scene.
        foreach (SceneObject root in RootList.ToArray())
        {
            root.UpdateActivity();
        }
    }

    internal void Unload()
    {
        while (RootList.Count > 0)
        {
            RootList[^1].Destroy();
        }

        IsActive = false;
    }
}
