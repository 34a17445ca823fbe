namespace Corvella.Economy;

/// <summary>An ad of a network, either a banner or as large as the screen, and its events.</summary>
public interface IAd
{
    event Action? Loaded;

    /// <summary>With the error's text.</summary>
    event Action<string>? LoadFailed;

    /// <summary>With the value and its currency's code.</summary>
    event Action<long, string>? Paid;

    event Action? Clicked;

    event Action? ImpressionRecorded;

    event Action? FullScreenContentOpened;

    event Action? FullScreenContentClosed;

    /// <summary>With the error's text.</summary>
    event Action<string>? FullScreenContentFailed;

    void Load();

    void Destroy();
}
