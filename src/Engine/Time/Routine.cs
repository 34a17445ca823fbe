using System.Collections;

namespace Corvella.Engine;

/// <summary>Runs routines. After <c>yield return part</c>, a routine waits until this part has ended.</summary>
public static class Routine
{
    /// <summary>Advances to the next pause; returns false once the routine has ended.</summary>
    public static bool Step(IEnumerator routine)
    {
        while (true)
        {
            // If the routine waits for a part, only the part advances.
            bool isPartRunning = routine.Current is IEnumerator part && Step(part);
            if (isPartRunning)
            {
                return true;
            }

            bool hasEnded = !routine.MoveNext();
            if (hasEnded)
            {
                return false;
            }

            // A new part takes its first step at once: the loop goes on.
            bool hasNewPart = routine.Current is IEnumerator;
            if (!hasNewPart)
            {
                return true;
            }
        }
    }
}
