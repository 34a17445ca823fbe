using Corvella.Engine;
using Corvella.Screens;

namespace Corvella.Rooms;

/// <summary>A room or a car: something that the player works on for many levels, and that opens the next when done.</summary>
public abstract class Place
{
    /// <summary>The key of its progress in the save file.</summary>
    public string name { get; set; } = "";

    /// <summary>Its folder among the assets, like "rooms/kitchen"; empty when it comes from an address.</summary>
    public string sceneName { get; set; } = "";

    public string displayName { get; set; } = "";

    public string description { get; set; } = "";

    /// <summary>Where a zip of its folder lies, for each platform.</summary>
    public string assetBundleURLOSX { get; set; } = "";

    public string assetBundleURLAndroid { get; set; } = "";

    public string assetBundleURLIOS { get; set; } = "";

    public Sprite? cardSprite { get; set; }

    /// <summary>What completing it brings.</summary>
    public GiftBoxScreen.GiftsDefinition giftDefinition { get; set; } = new();

    public string assetBundleURL =>
        OperatingSystem.IsMacOS() ? assetBundleURLOSX
        : OperatingSystem.IsIOS() ? assetBundleURLIOS
        : assetBundleURLAndroid;

    public RoomsBackend.RoomAccessor roomAccessor => RoomsBackend.instance.GetRoom(name);

    public bool isPassed => roomAccessor.isPassed;

    /// <summary>See <see cref="PlaceList{TPlace}.IsOpen"/>.</summary>
    public abstract bool isOpen { get; }

    public bool isLocked => !isOpen;

    /// <summary>Its scene while that is loaded.</summary>
    public Scene? loadedScene { get; internal set; }

    public bool isSceneLoaded => loadedScene is not null;

    /// <summary>The first root object of its loaded scene, switched on or not.</summary>
    public SceneObject? rootTransform => loadedScene is { Roots: [var first, ..] } ? first : null;

    /// <summary>
    /// Makes its scene from the files of a folder, and yields its progress between pieces of work. The root should be
    /// added switched off: the screen that asked may be covered by then. What can't be read is logged, and gives no root.
    /// </summary>
    protected internal abstract IEnumerable<float> Build(Scene scene, string folder);
}
