namespace Corvella.Rooms;

/// <summary>How far the loading of a room or car is; whoever asked for it looks at this in each step.</summary>
public abstract class LoadPlaceRequest
{
    /// <summary>From 0 to 1 for the download, and then again for the scene.</summary>
    public float progress { get; internal set; }

    /// <summary>The load has ended, well or not.</summary>
    public bool isDone { get; internal set; }

    /// <summary>The package could not be fetched, or held nothing of use.</summary>
    public bool isError { get; internal set; }
}
