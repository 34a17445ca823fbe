using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Says yes once for every interval since the game began, however late it is asked. The game doesn't use it: it has
/// <see cref="IntervalTime"/>.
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
