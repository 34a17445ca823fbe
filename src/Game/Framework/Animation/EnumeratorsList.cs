using System.Collections;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Runs several animations at the same time, each after its own delay. The owner calls <see cref="Update"/> once a
/// step.
/// </summary>
public sealed class EnumeratorsList
{
    private readonly List<EnumeratorDesc> list = [];

    /// <summary>
    /// Adds an animation that starts after <paramref name="delay"/> seconds. The last two arguments have no effect.
    /// </summary>
    public EnumeratorsList Add(
        IEnumerator? e,
        float delay = 0,
        Action? onStart = null,
        Action? interuptionHandler = null,
        bool useScaledTime = false
    )
    {
        if (e is not null || onStart is not null)
        {
            list.Add(new EnumeratorDesc(e, delay, onStart, interuptionHandler, started: false, useScaledTime));
        }

        return this;
    }

    public EnumeratorsList Clear()
    {
        list.Clear();
        return this;
    }

    /// <summary>Advances all animations by one step. Returns whether any animation still waits or runs.</summary>
    public bool Update()
    {
        bool running = false;
        for (int i = 0; i < list.Count; i++)
        {
            EnumeratorDesc entry = list[i];
            if (entry.delay > 0)
            {
                list[i] = entry with { delay = entry.delay - Host.Current.Clock.Delta };
                running = true;
                continue;
            }

            if (!entry.started)
            {
                list[i] = entry with { started = true };
                entry.onStart?.Invoke();
            }

            if (entry.enumerator is not null)
            {
                running |= Routine.Step(entry.enumerator);
            }
        }

        return running;
    }

    /// <summary>One animation of the list.</summary>
    public readonly record struct EnumeratorDesc(
        IEnumerator? enumerator,
        float delay,
        Action? onStart,
        Action? interuptionHandler,
        bool started,
        bool useScaledTime
    );
}
