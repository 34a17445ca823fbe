using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>A timer with pauses of random length. The game doesn't use it: it has <see cref="IntervalTime"/>.</summary>
public sealed class IntervalRandomTime(float shortest, float longest)
{
    private double nextTime;

    public void RandomNextTime() => nextTime = Host.Current.Clock.Time + AnimRandom.Range(shortest, longest);

    public bool IsNextTime() => nextTime < Host.Current.Clock.Time;

    /// <summary>Returns whether the pause is over, and then begins the next one.</summary>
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
