using System.Collections;

namespace Corvella.Framework;

/// <summary>
/// Holds the one routine that a screen is running. A routine may start its successor in its last step: the holder
/// lets go of the routine that ended, never of the one that came after it.
/// </summary>
public sealed class FrameRoutine
{
    private IEnumerator? running;

    public bool IsRunning => running is not null;

    /// <summary>Replaces what was running; the first step is taken by the next <see cref="Step"/>.</summary>
    public void Start(IEnumerator routine) => running = routine;

    /// <summary>Replaces what was running, and takes the first step at once.</summary>
    public void StartNow(IEnumerator routine)
    {
        Start(routine);
        Step();
    }

    public void Stop() => running = null;

    /// <summary>Takes one step; true while this routine or its successor has more to do.</summary>
    public bool Step()
    {
        if (running is { } stepped && !stepped.MoveNext() && running == stepped)
        {
            running = null;
        }

        return IsRunning;
    }
}
