using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// The screen stack of the main scene: it shows the screens on its history, hands the back key to the top one, and
/// knows every screen by its class.
/// </summary>
public sealed partial class NavigationManager : Component
{
    private static readonly HostSlot<NavigationManager> OfHost = new();

    private readonly List<SceneObject> history = [];

    /// <summary>The manager of the loaded scene, if that has one.</summary>
    public static NavigationManager? instance
    {
        get
        {
            if (!OfHost.Value.IsAlive())
            {
                OfHost.Value = Host.Current.Scenes.Find<NavigationManager>();
            }

            return OfHost.Value;
        }
    }

    /// <summary>Every screen, dialog and shared object of the scene.</summary>
    public List<ObjectDefinition> objectsList { get; init; } = [];

    /// <summary>The name of the screen to start with.</summary>
    public string layerToLoadAtStart { get; init; } = "";

    public SceneObject? CurrentScreen => history.Count > 0 ? history[^1] : null;

    public void Push(Component? screen, bool isModal = false)
    {
        if (screen is not null)
        {
            Push(screen.Object, isModal);
        }
    }

    /// <summary>Shows a screen on top; the one below stays visible only under a modal one.</summary>
    public void Push(SceneObject screen, bool isModal = false)
    {
        if (!isModal)
        {
            SoftenChange();
            VxUtil.Hide(CurrentScreen);
        }

        history.Add(screen);
        VxUtil.Show(screen);
    }

    /// <summary>Takes the top screen off and, if wanted, shows the one below.</summary>
    public void Pop(bool activateNextScreen = true)
    {
        if (CurrentScreen is not { } top)
        {
            return;
        }

        SoftenChange();
        history.RemoveAt(history.Count - 1);
        if (top.IsAlive())
        {
            top.Get<IRemoveFromHistoryEventListener>()?.OnRemovedFromNavigationHistory();
        }

        VxUtil.Hide(top);
        VxUtil.SetActive(CurrentScreen, activateNextScreen);
    }

    public void PopMultiple(int screensToPopCount)
    {
        for (int left = Math.Min(screensToPopCount, history.Count); left > 0; left--)
        {
            Pop(activateNextScreen: left == 1);
        }
    }

    /// <summary>The first component of a class or interface that stands on a registered object itself.</summary>
    public T? GetObject<T>()
        where T : class
    {
        foreach (ObjectDefinition definition in objectsList)
        {
            if (definition.sceneObject.IsAlive() && definition.sceneObject.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public ObjectDefinition? GetObjectByName(string name) =>
        objectsList.Find(definition => definition.sceneObject.IsAlive() && definition.sceneObject.Name == name);

    public Camera? GetCamera() => GetObject<Camera>();

    /// <summary>Lets what is seen now fade out, for whatever is about to be taken away at once.</summary>
    public void SoftenChange() => GetObject<Afterimage>()?.Begin();

    public void TryToGoBack() => CurrentScreen?.Get<UILayer>()?.OnGoBack(this);

    protected override void Wake()
    {
        foreach (ObjectDefinition definition in objectsList)
        {
            if (definition.isScreen && VxUtil.isPartOfHierarchy(definition.sceneObject))
            {
                VxUtil.Hide(definition.sceneObject);
            }
        }
    }

    protected override void Start()
    {
        if (GetObjectByName(layerToLoadAtStart) is { } first)
        {
            Push(first.sceneObject);
        }

        // Brought to life here, so that it hears from the first event on.
        _ = VxNotificationCenter.instance;
    }

    protected override void Update()
    {
        if (Host.Current.Input.WentBack)
        {
            TryToGoBack();
        }
    }
}
