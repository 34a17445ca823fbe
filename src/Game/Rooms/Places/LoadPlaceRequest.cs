namespace Corvella.Rooms;

/// <summary>Tells a screen how far the loading of a room or car is.</summary>
public abstract class LoadPlaceRequest
{
    /// <summary>From 0 to 1 for the download, and then again from 0 to 1 for the scene.</summary>
    public float progress { get; internal set; }

    /// <summary>Whether the loading has ended, with or without success.</summary>
    public bool isDone { get; internal set; }

    /// <summary>Whether the download has failed or has brought unusable files.</summary>
    public bool isError { get; internal set; }
}
