using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// A timer that is due once for each interval since the start of the game, even for missed ones. The game doesn't use
/// this class.
/// </summary>
public sealed class HighIntervalTime(float interval)
{
    private double nextTime;

    public bool IsNextTime()
    {
        if (Host.Current.Clock.Time < nextTime)
        {
            return false;
        }

        nextTime += interval;
        return true;
    }
}
