using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// A timer that makes up for late calls: it is due once for each interval since the start of the game. The game doesn't
/// use it: it has <see cref="IntervalTime"/>.
/// </summary>
public sealed class HighIntervalTime(float interval)
{
    private double nextTime;

    /// <summary>Returns true once for each interval that has ended.</summary>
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
