using System.Collections;

namespace Corvella.Engine;

/// <summary>Routines that the host steps once a step on behalf of a component, as long as that component lives.</summary>
public sealed class RoutineList
{
    private readonly List<(Component Owner, IEnumerator Routine)> running = [];

    internal void Add(Component owner, IEnumerator routine) => running.Add((owner, routine));

    internal void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            (Component owner, IEnumerator routine) = running[i];
            if (owner.IsDestroyed || !routine.MoveNext())
            {
                running[i] = default;
            }
        }

        running.RemoveAll(static entry => entry.Routine is null);
    }
}
