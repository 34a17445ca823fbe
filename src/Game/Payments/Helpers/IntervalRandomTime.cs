using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>
/// Says yes after pauses of random length. The game doesn't use it: it has <see cref="IntervalTime"/>.
/// </summary>
public sealed class IntervalRandomTime(float shortest, float longest)
{
    private double nextTime;

    public void RandomNextTime() => nextTime = Host.Current.Clock.Time + AnimRandom.Range(shortest, longest);

    public bool IsNextTime() => nextTime < Host.Current.Clock.Time;

    /// <summary>Begins the next pause by itself.</summary>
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
