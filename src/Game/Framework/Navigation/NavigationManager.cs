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

    private readonly List<HistoryObject> history = [];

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

    /// <summary>Brings the store's purchases to life, before the first screen is shown.</summary>
    public Action? startInApp { get; set; }

    public SceneObject? CurrentScreen => history.Count > 0 ? history[^1].sceneObject : null;

    public void Push(Component? screen, bool isModal = false)
    {
        if (screen is not null)
        {
            Push(screen.Object, isModal);
        }
    }

    /// <summary>Shows a screen on top; what was seen so far stays visible only under a modal one.</summary>
    public void Push(SceneObject screen, bool isModal = false)
    {
        if (!isModal)
        {
            SoftenChange();
            for (int place = history.Count - 1; place >= 0; place = PlaceSeenThrough(place))
            {
                VxUtil.Hide(history[place].sceneObject);
            }
        }

        history.Add(new HistoryObject(screen, isModal));
        VxUtil.Show(screen);
    }

    /// <summary>Takes the top screen off and, if wanted, shows what it covered.</summary>
    public void Pop(bool activateNextScreen = true)
    {
        if (history.Count == 0)
        {
            return;
        }

        SoftenChange();
        TakeOff(history.Count - 1);
        if (activateNextScreen)
        {
            Uncover(history.Count - 1);
        }
        else
        {
            VxUtil.Hide(CurrentScreen);
        }
    }

    public void PopMultiple(int screensToPopCount)
    {
        for (int left = Math.Min(screensToPopCount, history.Count); left > 0; left--)
        {
            Pop(activateNextScreen: left == 1);
        }
    }

    /// <summary>Whether a screen is on the stack, on top or covered.</summary>
    public bool IsOnStack(Component screen) => PlaceOf(screen) >= 0;

    /// <summary>Takes a screen off the stack wherever it lies; what is above it stays, and one that isn't there is no fault.</summary>
    public void Remove(Component screen)
    {
        int place = PlaceOf(screen);
        if (place < 0)
        {
            return;
        }

        if (place == history.Count - 1)
        {
            Pop();
            return;
        }

        // A screen that shows through a dialog leaves a hole, which what lay below it has to fill.
        bool wasSeen = screen.Object.ActiveSelf;
        TakeOff(place);
        if (wasSeen)
        {
            Uncover(place - 1);
        }
    }

    /// <summary>Closes whatever lies above a screen, so that it is on top again.</summary>
    public void PopAbove(Component screen) => PopMultiple(CountFrom(screen) - 1);

    /// <summary>Closes a screen together with whatever lies above it.</summary>
    public void PopThrough(Component screen) => PopMultiple(CountFrom(screen));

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
    /// <param name="hold">Seconds for which it stays, unless the next change comes sooner.</param>
    public void SoftenChange(float hold = 0) => GetObject<Afterimage>()?.Begin(hold);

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

        startInApp?.Invoke();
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

    /// <summary>How many screens a screen and those above it are; 0 for one that isn't on the stack.</summary>
    private int CountFrom(Component screen) => PlaceOf(screen) is >= 0 and int place ? history.Count - place : 0;

    private int PlaceOf(Component screen) => history.FindLastIndex(entry => entry.sceneObject == screen.Object);

    /// <summary>The place of the screen that shows through the one at a place; -1 if that one covers all.</summary>
    private int PlaceSeenThrough(int place) => history[place].isModal ? place - 1 : -1;

    /// <summary>Shows the screen at a place, and before it whatever shows through.</summary>
    private void Uncover(int place)
    {
        if (place >= 0)
        {
            Uncover(PlaceSeenThrough(place));
            VxUtil.Show(history[place].sceneObject);
        }
    }

    private void TakeOff(int place)
    {
        SceneObject screen = history[place].sceneObject;
        history.RemoveAt(place);
        if (screen.IsAlive())
        {
            screen.Get<IRemoveFromHistoryEventListener>()?.OnRemovedFromNavigationHistory();
        }

        VxUtil.Hide(screen);
    }
}
