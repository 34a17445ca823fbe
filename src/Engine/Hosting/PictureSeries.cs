using System.Diagnostics;

namespace Corvella.Engine;

/// <summary>
/// Saves the screen each time it changes. While it moves a picture every half second is enough; where it comes to rest
/// there is always one.
/// </summary>
internal sealed class PictureSeries(string folder)
{
    private const double Pause = 0.5;

    private long lastTime;
    private int count;

    /// <summary>The screen has changed since the last picture.</summary>
    public bool IsOwed { get; private set; }

    public void OnChange()
    {
        IsOwed = true;
        if (count == 0 || Stopwatch.GetElapsedTime(lastTime).TotalSeconds >= Pause)
        {
            Save();
        }
    }

    public void Save()
    {
        ScreenPicture.Save(Path.Combine(folder, $"{++count:0000}.png"));
        lastTime = Stopwatch.GetTimestamp();
        IsOwed = false;
    }
}
