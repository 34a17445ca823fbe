using System.Collections;

namespace VxMatch3;

/// <summary>A routine told in parts: `yield return part` runs the part to its end before the routine goes on.</summary>
public static class Routine
{
    /// <summary>The same as a plain routine, for an owner that knows nothing of parts.</summary>
    public static IEnumerator Of(IEnumerator start)
    {
        while (Step(start))
        {
            yield return null;
        }
    }

    /// <summary>Advances to the next pause; false once the routine has ended.</summary>
    public static bool Step(IEnumerator routine)
    {
        // What a routine yielded last is the part that it waits for, so nothing else has to remember it.
        while (routine.Current is not IEnumerator part || !Step(part))
        {
            if (!routine.MoveNext())
            {
                return false;
            }

            if (routine.Current is not IEnumerator)
            {
                break;
            }
        }

        return true;
    }
}
