namespace Corvella.Rooms;

/// <summary>The state of the loading of a room or car. The screen that loads it reads this in each step.</summary>
public abstract class LoadPlaceRequest
{
    /// <summary>From 0 to 1 for the download, and then again for the scene.</summary>
    public float progress { get; internal set; }

    /// <summary>Whether the loading has ended, with or without success.</summary>
    public bool isDone { get; internal set; }

    /// <summary>Whether the package couldn't be downloaded or used.</summary>
    public bool isError { get; internal set; }
}
