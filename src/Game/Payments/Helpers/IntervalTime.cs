using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>A timer for repeated work. The interval is in seconds of game time.</summary>
public sealed class IntervalTime(float firstDelay, float interval)
{
    private double nextTime = Host.Current.Clock.Time + firstDelay;

    public IntervalTime(float interval)
        : this(interval, interval) { }

    /// <summary>Returns whether the interval is over. If it is, begins the next interval.</summary>
    public bool IsNextTime()
    {
        double now = Host.Current.Clock.Time;
        if (now <= nextTime)
        {
            return false;
        }

        nextTime = now + interval;
        return true;
    }

    public void ForceNextTime() => nextTime = 0;
}
