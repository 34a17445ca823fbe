using System.Numerics;

namespace Corvella.Engine.Tests.Hosting;

/// <summary>Presses and swipes aren't lost, even if several events come between two steps.</summary>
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

    [Fact]
    public void Twenty_swipes_a_second_all_arrive_with_their_start_and_end()
    {
        using HeadlessHost host = new();
        SwipeRecorder board = new();
        host.Scenes.Persistent.Add(
            new SceneObject("View")
            {
                Components = [new Camera()],
                Children = [Ui.Node("Canvas", new UiBox(), new Canvas(), Ui.Node("Board", UiBox.Fill(), board))],
            }
        );
        host.Run(0.1f);

        const int Swipes = 40;
        const int StepsPerSwipe = GameClock.StepsPerSecond / 20;
        for (int i = 0; i < Swipes; i++)
        {
            // The whole swipe comes within one step, as after a slow frame.
            host.Input.Move(0, new Vector2(100 + i, 500));
            host.Input.Press(0, new Vector2(100 + i, 500));
            host.Input.Move(0, new Vector2(130 + i, 510));
            host.Input.Move(0, new Vector2(160 + i, 500));
            host.Input.Release(0, new Vector2(160 + i, 500));
            host.Run((float)StepsPerSwipe / GameClock.StepsPerSecond);
        }

        host.Step();
        Assert.Equal(Swipes, board.Swipes.Count);
        Assert.All(
            board.Swipes.Select((swipe, i) => (swipe, i)),
            pair => Assert.Equal((new Vector2(100 + pair.i, 500), new Vector2(160 + pair.i, 500)), pair.swipe)
        );
        Assert.True(board.MovedBeforeRelease);
    }
}
