namespace Corvella.Engine;

/// <summary>How the game's window starts.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "";

    /// <summary>A picture file among the assets, for the title bar and the task bar.</summary>
    public string? Icon { get; init; }

    /// <summary>If null, in the shape of the screen and as large as it has room for.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>Saves a picture into this folder each time the screen has changed.</summary>
    public string? PictureFolder { get; init; }

    /// <summary>Starts to read what the first screen shows; the window takes its time to open meanwhile.</summary>
    public Action<AssetStore>? ReadAhead { get; init; }
}
