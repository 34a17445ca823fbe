namespace Corvella.Economy;

/// <summary>An ad of a network: a banner, or an ad that fills the screen.</summary>
public interface IAd
{
    event Action? Loaded;

    /// <summary>The argument is the text of the error.</summary>
    event Action<string>? LoadFailed;

    /// <summary>The value and the code of its currency.</summary>
    event Action<long, string>? Paid;

    event Action? Clicked;

    event Action? ImpressionRecorded;

    event Action? FullScreenContentOpened;

    event Action? FullScreenContentClosed;

    /// <summary>The argument is the text of the error.</summary>
    event Action<string>? FullScreenContentFailed;

    /// <summary>Begins to load the ad. An event reports the result later.</summary>
    void Load();

    void Destroy();
}
