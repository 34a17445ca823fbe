using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>When actions are updated, and when they unlock their cells.</summary>
public sealed class ActionManagerTests
{
    private readonly ActionManager manager = new();
    private readonly List<string> steps = [];

    [Fact]
    public void An_action_added_during_an_update_runs_at_once_and_again_after_the_older_ones()
    {
        Recorded second = new(this, "second");
        Recorded first = new(this, "first") { OnSecondStep = () => manager.AddAction(second) };
        Recorded other = new(this, "other");
        manager.AddAction(first);
        manager.AddAction(other);
        steps.Clear();

        manager.OnUpdate(0.5f);

        Assert.Equal(["first 0.5", "second 0", "other 0.5", "second 0.5"], steps);
        Assert.Equal(3, manager.ActionCount);
    }

    [Fact]
    public void An_ended_action_unlocks_its_cells_by_the_next_update()
    {
        using HeadlessHost host = new();
        Slot slot = new() { game = null! };
        Recorded shortLived = new(this, "short") { DiesAtOnce = true };
        Recorded stopped = new(this, "stopped");
        shortLived.lockContainer.NewLock().LockSlot(slot);
        stopped.lockContainer.NewLock().LockSlot(slot);

        manager.AddAction(shortLived);
        Assert.Equal(1, slot.LockCount);
        Assert.Equal(0, manager.ActionCount);

        manager.AddAction(stopped);
        stopped.isAlive = false;
        Assert.Equal(1, manager.ActionCount);
        manager.OnUpdate(0.1f);
        Assert.Equal(0, manager.ActionCount);
        Assert.Equal(0, slot.LockCount);
    }

    [Fact]
    public void An_ended_action_runs_again_only_after_a_reset()
    {
        Recorded action = new(this, "again") { DiesAtOnce = true };
        manager.AddAction(action);
        manager.AddAction(action);
        Assert.Single(steps);

        action.Reset();
        manager.AddAction(action);
        Assert.Equal(2, steps.Count);
    }

    /// <summary>An action that records each of its updates.</summary>
    private sealed class Recorded(ActionManagerTests test, string name) : BoardAction
    {
        private int stepCount;

        public Action? OnSecondStep { get; init; }

        public bool DiesAtOnce { get; init; }

        public override void OnUpdate(float deltaTime)
        {
            test.steps.Add(FormattableString.Invariant($"{name} {deltaTime}"));
            isAlive = !DiesAtOnce;
            if (++stepCount == 2)
            {
                OnSecondStep?.Invoke();
            }
        }
    }
}
