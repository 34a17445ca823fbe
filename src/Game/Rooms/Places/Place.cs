using Corvella.Engine;
using Corvella.Screens;

namespace Corvella.Rooms;

/// <summary>A room or a car. By completing it, the player unlocks the next one.</summary>
public abstract class Place
{
    /// <summary>The key of the room or car in the save file.</summary>
    public string name { get; set; } = "";

    /// <summary>The folder in the assets, such as "rooms/kitchen"; empty for a download.</summary>
    public string sceneName { get; set; } = "";

    public string displayName { get; set; } = "";

    public string description { get; set; } = "";

    // The address of the folder as a zip file, for each platform.
    public string assetBundleURLOSX { get; set; } = "";

    public string assetBundleURLAndroid { get; set; } = "";

    public string assetBundleURLIOS { get; set; } = "";

    public Sprite? cardSprite { get; set; }

    public GiftBoxScreen.GiftsDefinition giftDefinition { get; set; } = new();

    /// <summary>The address for this platform. Windows and Linux use Android's.</summary>
    public string assetBundleURL =>
        OperatingSystem.IsMacOS() ? assetBundleURLOSX
        : OperatingSystem.IsIOS() ? assetBundleURLIOS
        : assetBundleURLAndroid;

    public RoomsBackend.RoomAccessor roomAccessor => RoomsBackend.instance.GetRoom(name);

    /// <summary>Whether the player has completed the room or car.</summary>
    public bool isPassed => roomAccessor.isPassed;

    /// <summary>Whether the player can enter the room or car.</summary>
    public abstract bool isOpen { get; }

    public bool isLocked => !isOpen;

    public Scene? loadedScene { get; internal set; }

    public bool isSceneLoaded => loadedScene is not null;

    /// <summary>The first root object of the loaded scene, visible or not.</summary>
    public SceneObject? rootTransform => loadedScene is { Roots: [var first, ..] } ? first : null;

    /// <summary>
    /// Builds the scene from a folder, and yields the progress after each step. The new root is hidden, since another
    /// screen may be in front. If the folder can't be read, there is no root.
    /// </summary>
    protected internal abstract IEnumerable<float> Build(Scene scene, string folder);
}
