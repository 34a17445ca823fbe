using System.Collections;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>A board action told as a routine, which is advanced by one step each simulation step.</summary>
public abstract class RoutineAction : BoardAction
{
    private IEnumerator? routine;

    /// <summary>The time of the step in progress: 0 in the first one, which runs while the action is being added.</summary>
    protected float deltaTime { get; private set; }

    /// <summary>The time of the displayed frame, whatever the pace of the board's own clock.</summary>
    protected static float frameTime => Host.Current.Clock.Delta;

    public override void OnUpdate(float deltaTime)
    {
        this.deltaTime = deltaTime;
        routine ??= Animate();
        routine.MoveNext();
    }

    protected abstract IEnumerator Animate();

    /// <summary>Advances parts that run side by side; false once all have ended.</summary>
    protected static bool StepAll(List<IEnumerator> parts)
    {
        bool isRunning = false;
        for (int i = 0; i < parts.Count; i++)
        {
            isRunning |= parts[i].MoveNext();
        }

        return isRunning;
    }
}
