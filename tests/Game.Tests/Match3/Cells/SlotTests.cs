using System.Numerics;
using Corvella.Engine;
using VxMatch3;
using Lock = VxMatch3.Lock;

namespace Corvella.Game.Tests.Match3.Cells;

/// <summary>What a cell holds, and how a hit goes through it.</summary>
public class SlotTests : BoardFixture
{
    [Fact]
    public void The_components_of_a_cell_are_sorted_from_the_highest_order_and_then_by_age()
    {
        Lay(".");
        Cover[] added = new[] { 10, 110, 5, 10 }.Select(order => new Cover { Order = order }).ToArray();
        foreach (Cover component in added)
        {
            At(0, 0).AddComponent(component);
        }

        Assert.Equal([added[1], added[0], added[3], added[2]], At(0, 0).components);
    }

    [Fact]
    public void A_cover_that_takes_a_hit_protects_the_layers_below()
    {
        Lay(".");
        Cover cover = new() { Order = 100, Answer = SlotDestroyResolution.HitTaken };
        Cover below = new() { Order = 1, Answer = SlotDestroyResolution.HitTaken };
        At(0, 0).AddComponent(below);
        At(0, 0).AddComponent(cover);
        SlotDestroyParams destruction = new();

        At(0, 0).OnDestroySlot(destruction);

        Assert.Equal((1, 0), (cover.Hits, below.Hits));
        Assert.True(destruction.IsNeigborDestraySuspended(At(0, 0)));
    }

    [Fact]
    public void A_blast_that_returns_to_its_own_cell_hits_every_layer_once()
    {
        Lay(".");
        SlotDestroyParams destruction = new();
        Cover below = new() { Order = 1 };
        Cover bomb = new() { Order = 10 };
        bomb.OnHit = () =>
        {
            bomb.RemoveFromSlot();
            At(0, 0).OnDestroySlot(destruction);
        };
        At(0, 0).AddComponent(bomb);
        At(0, 0).AddComponent(below);

        At(0, 0).OnDestroySlot(destruction);

        Assert.Equal((1, 1), (bomb.Hits, below.Hits));
    }

    [Fact]
    public void A_cell_locked_against_destruction_ignores_hits()
    {
        Lay(".");
        Cover cover = new();
        At(0, 0).AddComponent(cover);
        new Lock { isDestroySuspended = true }.LockSlot(At(0, 0));

        At(0, 0).OnDestroySlot(new SlotDestroyParams());

        Assert.Equal(0, cover.Hits);
    }

    [Fact]
    public void A_locked_component_leaves_the_game_but_keeps_its_views()
    {
        Lay(".");
        Chip chip = Put(At(0, 0));
        chip.Add(new View());
        chip.AddLock(new SlotComponentLock { isRemoveFromGameDestroySuspended = true });

        chip.RemoveFromGame();

        Assert.True(chip.isRemovedFromGame);
        Assert.Null(At(0, 0).chip);
        Assert.Same(At(0, 0), chip.lastConnectedSlot);
        Assert.Single(chip.behaviours);
    }

    [Fact]
    public void Two_cells_exchange_their_pieces()
    {
        Lay("..");
        Chip chip = Put(At(0, 0));

        Slot.SwitchChips(At(0, 0), At(1, 0), changePosition: false);

        Assert.Equal((null, chip), (At(0, 0).chip, At(1, 0).chip));
        Assert.Same(At(1, 0), chip.slot);
    }

    [Fact]
    public void The_spring_of_a_pushed_piece_steps_at_a_fixed_rate_and_pulls_harder_the_farther_the_piece_is()
    {
        Slot.PositionIntegrator spring = new();
        spring.SetPosition(Vector3.UnitX);

        spring.Update(0.01f, 0.3f, 0.5f);
        Assert.Equal(1, spring.currentPosition.X);
        spring.Update(0.024f, 0.3f, 0.5f);

        // Each step repeats 0.7 of the last movement, and then pulls back by a quarter of the distance squared: from 1
        // to 0.75, and on to 0.575 - 0.575 * 0.575 / 4.
        Assert.Equal(0.49234f, spring.currentPosition.X, 4);
        Assert.Equal(0.00067f, spring.time, 4);
    }

    [Fact]
    public void A_piece_pushed_away_by_a_touch_returns_exactly_to_its_place()
    {
        Slot.PositionIntegrator spring = new();
        spring.SetPosition(new Vector3(0.2f, -0.1f, 0));
        for (int step = 0; step < 6 * GameClock.StepsPerSecond; step++)
        {
            spring.Update(GameClock.StepTime, 0.3f, 8);
        }

        Assert.Equal(Vector3.Zero, spring.currentPosition);
    }

    /// <summary>A layer that counts its hits, and answers them as the test has set.</summary>
    private sealed class Cover : SlotComponent
    {
        public int Order;
        public int Hits;
        public SlotDestroyResolution Answer;
        public Action? OnHit;

        public override int sortingOrder => Order;

        public override SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams destroyParams)
        {
            Hits++;
            OnHit?.Invoke();
            return Answer;
        }
    }

    /// <summary>A view that shows nothing.</summary>
    private sealed class View : SlotComponentBehavoiour;
}
