namespace Corvella.Engine;

/// <summary>The loaded scenes, and the recipes by which scenes are made by name.</summary>
public sealed class SceneList
{
    private readonly Dictionary<string, Func<Scene, IEnumerable<float>>> recipes = [];
    private readonly List<Scene> loaded = [];
    private readonly List<SceneLoading> loading = [];
    private string? firstName;

    internal SceneList()
    {
        Kept = new Scene("Kept");
        Kept.Activate();
    }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>The scene that came in last by itself, not beside another.</summary>
    public Scene? Main { get; private set; }

    /// <summary>Objects that outlive every scene.</summary>
    public Scene Kept { get; }

    /// <summary>Goes up whenever objects come, go or change their order, so that a drawn order can be kept till then.</summary>
    public int OrderVersion { get; internal set; }

    internal StepList Steps { get; } = new();

    /// <summary>Names a scene and says how it is made; the recipe yields its progress between pieces of work.</summary>
    public void Define(string name, Func<Scene, IEnumerable<float>> recipe) => recipes[name] = recipe;

    /// <summary>The same for a scene that is made in one go.</summary>
    public void Define(string name, Action<Scene> recipe) => recipes[name] = scene => InOneGo(scene, recipe);

    /// <summary>Starts to load a scene, in place of the present ones or beside them; null when no such scene is defined.</summary>
    public SceneLoading? Load(string name, bool beside = false)
    {
        if (!recipes.TryGetValue(name, out Func<Scene, IEnumerable<float>>? recipe))
        {
            Host.Current.Log.Error($"There is no scene '{name}'.");
            return null;
        }

        Scene scene = new(name);
        SceneLoading coming = new(scene, recipe(scene).GetEnumerator(), beside);
        loading.Add(coming);
        return coming;
    }

    /// <summary>Starts anew with the scene that the program began with.</summary>
    public SceneLoading? LoadFirst() => firstName is null ? null : Load(firstName);

    public Scene? Get(string name) => loaded.Find(scene => scene.Name == name);

    public void Unload(Scene scene)
    {
        loaded.Remove(scene);
        scene.Unload();
    }

    /// <summary>The first active component of a class or interface in all loaded scenes.</summary>
    public T? Find<T>(Predicate<T>? fits = null)
        where T : class
    {
        foreach (Scene scene in loaded)
        {
            if (scene.Find(fits) is { } found)
            {
                return found;
            }
        }

        return Kept.Find(fits);
    }

    /// <summary>All components of a class or interface in all loaded scenes, only the active ones unless told otherwise.</summary>
    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        List<T> found = [];
        foreach (Scene scene in loaded)
        {
            AddAll(scene, found, includeInactive);
        }

        AddAll(Kept, found, includeInactive);
        return found;
    }

    internal void Step()
    {
        for (int i = 0; i < loading.Count; i++)
        {
            loading[i].Step(this);
        }

        loading.RemoveAll(static coming => coming.IsDone);
        Steps.Update();
    }

    internal void Enter(Scene scene, bool beside)
    {
        if (!beside)
        {
            while (loaded.Count > 0)
            {
                Unload(loaded[^1]);
            }

            Main = scene;
            firstName ??= scene.Name;
        }

        loaded.Add(scene);
        scene.Activate();
    }

    /// <summary>Calls every active component of all loaded scenes, for news that concern the whole application.</summary>
    /// <param name="news">Calls one.</param>
    /// <param name="includeInactive">Those that are hidden now, but have lived, hear of it too.</param>
    internal void Tell(Action<Component> news, bool includeInactive = false)
    {
        foreach (Component component in FindAll<Component>(includeInactive))
        {
            if (component.HasWoken && !component.IsDestroyed)
            {
                news(component);
            }
        }
    }

    internal void UnloadAll()
    {
        while (loaded.Count > 0)
        {
            Unload(loaded[^1]);
        }

        Kept.Unload();
    }

    private static IEnumerable<float> InOneGo(Scene scene, Action<Scene> recipe)
    {
        recipe(scene);
        return [];
    }

    private static void AddAll<T>(Scene scene, List<T> found, bool includeInactive)
        where T : class
    {
        foreach (SceneObject root in scene.Roots)
        {
            root.GetAllInChildren(found, includeInactive);
        }
    }
}
