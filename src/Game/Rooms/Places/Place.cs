using Corvella.Engine;
using Corvella.Screens;

namespace Corvella.Rooms;

/// <summary>A room or a car. The player works on it for many levels, and opens the next one by completing it.</summary>
public abstract class Place
{
    /// <summary>The key of the room or car in the save file.</summary>
    public string name { get; set; } = "";

    /// <summary>The folder in the assets, such as "rooms/kitchen"; empty for a download.</summary>
    public string sceneName { get; set; } = "";

    public string displayName { get; set; } = "";

    public string description { get; set; } = "";

    /// <summary>The address of the folder as a zip file, one for each platform.</summary>
    public string assetBundleURLOSX { get; set; } = "";

    public string assetBundleURLAndroid { get; set; } = "";

    public string assetBundleURLIOS { get; set; } = "";

    public Sprite? cardSprite { get; set; }

    /// <summary>The gift for completing the room or car.</summary>
    public GiftBoxScreen.GiftsDefinition giftDefinition { get; set; } = new();

    /// <summary>The address for this platform. Windows and Linux use the one for Android.</summary>
    public string assetBundleURL =>
        OperatingSystem.IsMacOS() ? assetBundleURLOSX
        : OperatingSystem.IsIOS() ? assetBundleURLIOS
        : assetBundleURLAndroid;

    public RoomsBackend.RoomAccessor roomAccessor => RoomsBackend.instance.GetRoom(name);

    public bool isPassed => roomAccessor.isPassed;

    /// <summary>See <see cref="PlaceList{TPlace}.IsOpen"/>.</summary>
    public abstract bool isOpen { get; }

    public bool isLocked => !isOpen;

    /// <summary>The scene; null unless it is loaded.</summary>
    public Scene? loadedScene { get; internal set; }

    public bool isSceneLoaded => loadedScene is not null;

    /// <summary>The first root object of the loaded scene, visible or not.</summary>
    public SceneObject? rootTransform => loadedScene is { Roots: [var first, ..] } ? first : null;

    /// <summary>
    /// Builds the scene from a folder, and yields the progress after each step. The root should be hidden, since
    /// another screen may be in front by then. If the folder can't be read, there is no root.
    /// </summary>
    protected internal abstract IEnumerable<float> Build(Scene scene, string folder);
}
