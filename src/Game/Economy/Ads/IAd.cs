namespace Corvella.Economy;

/// <summary>One ad of a network, a banner or one that fills the screen, with all that can happen to it.</summary>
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
