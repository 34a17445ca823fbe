using System.Collections;

namespace VxMatch3;

/// <summary>A routine told in parts: `yield return part` runs the part to its end before the routine goes on.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> running = new(2);

    public Routine(IEnumerator start) => running.Push(start);

    /// <summary>The same as a plain routine, for an owner that knows nothing of parts.</summary>
    public static IEnumerator Of(IEnumerator start)
    {
        for (Routine routine = new(start); routine.Step(); )
        {
            yield return null;
        }
    }

    /// <summary>Advances to the next pause; false once the routine has ended.</summary>
    public bool Step()
    {
        while (running.TryPeek(out IEnumerator? part))
        {
            if (!part.MoveNext())
            {
                running.Pop();
            }
            else if (part.Current is IEnumerator inner)
            {
                running.Push(inner);
            }
            else
            {
                return true;
            }
        }

        return false;
    }
}
