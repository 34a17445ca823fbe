using System.Numerics;

namespace Corvella.Engine.Tests.Hosting;

public sealed class InputTests
{
    [Fact]
    public void A_tap_between_two_steps_is_seen_as_a_press_and_then_a_release()
    {
        using HeadlessHost host = new();
        host.Input.Press(0, new Vector2(5, 5));
        host.Input.Release(0, new Vector2(6, 5));

        host.Step();
        Assert.True(host.Input.Pointers[0] is { IsDown: true, WentDown: true, WentUp: false });
        host.Step();
        Assert.True(host.Input.Pointers[0] is { IsDown: false, WentDown: false, WentUp: true });
        host.Step();
        Assert.True(host.Input.Pointers[0] is { IsDown: false, WentUp: false });
    }
}
