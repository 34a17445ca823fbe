namespace Corvella.Engine;

/// <summary>How the game's window starts.</summary>
public sealed record WindowSettings
{
    public string Title { get; init; } = "";

    public int Width { get; init; } = 540;

    public int Height { get; init; } = 960;

    /// <summary>Saves a picture into this folder each time the screen has changed.</summary>
    public string? PictureFolder { get; init; }

    /// <summary>Starts to read what the first screen shows; the window takes its time to open meanwhile.</summary>
    public Action<AssetStore>? ReadAhead { get; init; }
}
