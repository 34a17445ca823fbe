using VxMatch3;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>What locks forbid in a cell, and for how long.</summary>
public class LockTests : BoardFixture
{
    public LockTests() => Lay("...");

    [Fact]
    public void A_cell_stays_locked_while_any_of_its_locks_asks_for_it()
    {
        LockContainer locks = new();
        VxMatch3.Lock first = locks.NewLock();
        first.SuspendAll();
        VxMatch3.Lock second = locks.NewLock();
        second.isSlotGravitySuspended = true;
        first.LockSlot(At(0, 0));
        first.LockSlot(At(0, 0));
        second.LockSlot(At(0, 0));

        first.UnlockAll();

        Assert.Equal(1, At(0, 0).LockCount);
        Assert.True(At(0, 0).isSlotGravitySuspended);
        Assert.True(At(0, 0).isSlotSwapSuspended); // No cell without gravity can swap.
        Assert.False(At(0, 0).isDestroySuspended);
        Assert.False(first.isAboutToBeDestroyed); // SuspendAll leaves this out, since it suspends nothing.
    }

    [Fact]
    public void Locks_can_be_lifted_for_a_moment_and_return_to_the_same_cells()
    {
        LockContainer locks = new();
        VxMatch3.Lock slotLock = locks.NewLock();
        slotLock.isSlotSwipeSuspended = true;
        slotLock.LockSlots([At(2, 0), At(0, 0)]);

        locks.UnlockAllAndSaveToTemporaryList();
        Assert.False(At(2, 0).isSlotSwipingSuspended);
        locks.LockTemporaryListAndClear();

        Assert.True(At(2, 0).isSlotSwipingSuspended);
        Assert.Equal([At(2, 0), At(0, 0)], slotLock.connectedSlots);
        Assert.Empty(slotLock.temporaryList!);
    }

    [Fact]
    public void The_lock_of_a_scripted_move_lets_a_cell_swap_only_with_its_partners()
    {
        SetLock setLock = new() { slots = { At(1, 0) } };
        At(0, 0).AddSetLock(setLock);
        Assert.False(At(0, 0).isSlotSwipingSuspendedForSlot(At(2, 0)));

        setLock.isSwapingSuspended = true;

        Assert.True(At(0, 0).isSlotSwipingSuspendedForSlot(At(2, 0)));
        Assert.False(At(0, 0).isSlotSwipingSuspendedForSlot(At(1, 0)));
    }
}
