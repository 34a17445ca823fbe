using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Says yes at most once in so many seconds of game time.</summary>
public sealed class IntervalTime(float firstDelay, float interval)
{
    private double nextTime = Host.Current.Clock.Time + firstDelay;

    public IntervalTime(float interval)
        : this(interval, interval) { }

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
