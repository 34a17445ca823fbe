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
    private bool isOwed;

    public void OnChange()
    {
        isOwed = true;
        if (count == 0 || Stopwatch.GetElapsedTime(lastTime).TotalSeconds >= Pause)
        {
            Save();
        }
    }

    /// <summary>The screen stands still: what was left out while it moved is saved now.</summary>
    public bool OnStill()
    {
        bool wasOwed = isOwed;
        if (isOwed)
        {
            Save();
        }

        return wasOwed;
    }

    private void Save()
    {
        ScreenPicture.Save(Path.Combine(folder, $"{++count:0000}.png"));
        lastTime = Stopwatch.GetTimestamp();
        isOwed = false;
    }
}
