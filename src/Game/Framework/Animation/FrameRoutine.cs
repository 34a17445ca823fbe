using System.Collections;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Runs one routine at a time. A routine may start its successor.</summary>
public sealed class FrameRoutine
{
    private IEnumerator? running;

    public bool IsRunning => running is not null;

    /// <summary>Replaces the running routine. The new routine begins with the next <see cref="Step"/>.</summary>
    public void Start(IEnumerator routine) => running = routine;

    /// <summary>Replaces the running routine, and takes the first step of the new routine at once.</summary>
    public void StartNow(IEnumerator routine)
    {
        Start(routine);
        Step();
    }

    public void Stop() => running = null;

    /// <summary>Takes one step. Returns whether a routine is still running.</summary>
    public bool Step()
    {
        if (running is not { } stepped)
        {
            return false;
        }

        bool hasEnded = !Routine.Step(stepped);
        bool hasSuccessor = running != stepped;
        if (hasEnded && !hasSuccessor)
        {
            running = null;
        }

        return IsRunning;
    }
}
