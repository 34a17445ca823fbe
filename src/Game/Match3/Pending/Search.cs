// The smallest declarations of what the stage list names and whose owners come later. Delete yours when you push it.
namespace Corvella.Framework;

public static class Analytics
{
    public abstract class StageEvent
    {
        public VxMatch3.GameScreen.StageState? stageState;

        public void Send() { }
    }

    public sealed class StageStartedEvent : StageEvent;

    public sealed class StageCompletedEvent : StageEvent;

    public sealed class StageFailedEvent : StageEvent;
}
