using System.Collections;

namespace Corvella.Engine.Tests.Time;

/// <summary>When a routine and its parts take their steps.</summary>
public sealed class RoutineTests
{
    private string log = "";

    [Fact]
    public void No_step_is_lost_when_a_part_of_a_routine_begins_or_ends()
    {
        IEnumerator routine = Outer();
        while (Routine.Step(routine))
        {
            log += "|";
        }

        Assert.Equal("(a|a|AB)|!", log);
    }

    [Fact]
    public void Any_number_of_parts_of_a_routine_may_end_in_the_same_step()
    {
        static IEnumerator EmptyPart()
        {
            yield break;
        }

        static IEnumerator ManyParts()
        {
            for (int i = 0; i < 500_000; i++)
            {
                yield return EmptyPart();
            }

            yield return null;
        }

        Assert.True(Routine.Step(ManyParts()));
    }

    private IEnumerator Outer()
    {
        yield return Inner();
        log += "!";
    }

    private IEnumerator Inner()
    {
        log += "(";
        yield return Part("a", pauses: 2);
        yield return Part("b", pauses: 0);
        log += ")";
        yield return null;
    }

    /// <summary>Writes its name before each pause, and in capitals at its end.</summary>
    private IEnumerator Part(string name, int pauses)
    {
        for (int i = 0; i < pauses; i++)
        {
            log += name;
            yield return null;
        }

        log += name.ToUpperInvariant();
    }
}
