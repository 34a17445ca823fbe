using System.Collections;

namespace VxMatch3;

/// <summary>A routine told in parts: `yield return part` runs the part to its end before the routine goes on.</summary>
public sealed class Routine(IEnumerator start)
{
    private readonly Stack<IEnumerator> running = new([start]);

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
