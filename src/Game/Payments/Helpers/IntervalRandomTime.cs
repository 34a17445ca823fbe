using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>A timer with intervals of random length. The game doesn't use this class.</summary>
public sealed class IntervalRandomTime(float shortest, float longest)
{
    private double nextTime;

    public void RandomNextTime() => nextTime = Host.Current.Clock.Time + AnimRandom.Range(shortest, longest);

    public bool IsNextTime() => nextTime < Host.Current.Clock.Time;

    /// <summary>Returns whether the interval is over. If it is, begins the next interval.</summary>
    public bool IsAutoNextTime()
    {
        bool isTime = IsNextTime();
        if (isTime)
        {
            RandomNextTime();
        }

        return isTime;
    }
}
