namespace Corvella.Engine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene(string name)
{
    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Loaded and let in: its objects live.</summary>
    public bool IsActive { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Makes an object, with all below it, a root of this scene.</summary>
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
        root.FollowActivity();
        return root;
    }

    /// <summary>The first component of a class or interface in the scene's active objects.</summary>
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

        // A copy, since a root may leave for the kept scene as it wakes.
        foreach (SceneObject root in RootList.ToArray())
        {
            root.FollowActivity();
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
