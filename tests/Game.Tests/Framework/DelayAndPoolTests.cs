using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>Delayed callbacks, and the pools that lists take their rows from.</summary>
public sealed class DelayAndPoolTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_delayed_callback_runs_once_after_its_delay()
    {
        int calls = 0;
        EnumeratorsList list = new EnumeratorsList().Add(null, 0.5f, () => calls++);

        int waited = 0;
        while (list.Update())
        {
            waited++;
        }

        list.Update();
        Assert.Equal(1, calls);
        Assert.InRange(waited, 30, 31);
    }

    [Fact]
    public void A_cleared_pool_gives_out_the_same_rows_in_the_same_order()
    {
        ComponentPool pool = new() { template = () => new SceneObject("Row") };
        SceneObject[] rows = [pool.Next()!, pool.Next()!, pool.Next()!];

        pool.Clear();
        Assert.Same(rows[0], pool.Next());
        Assert.Same(rows[1], pool.Next());
        Assert.True(rows[2].ActiveSelf);
        pool.HideNotUsed();
        Assert.False(rows[2].ActiveSelf);
    }

    [Fact]
    public void A_pool_never_gives_out_destroyed_rows()
    {
        ComponentPool pool = new() { template = () => new SceneObject("Row") };
        SceneObject row = pool.Next()!;
        row.Destroy();
        pool.Clear();

        Assert.True(pool.Next().IsAlive());
    }
}
