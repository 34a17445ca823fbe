using System.Numerics;
using System.Runtime.InteropServices;
using Corvella.Engine;
using Corvella.Engine.Tests.Hosting;
using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

public sealed partial class SwipeTests
{
    private const int Swipes = 40;

    [Fact]
    public async Task Twenty_swipes_a_second_arrive_though_frames_are_slow()
    {
        using Desktop desktop = new();
        _ = SetEnvironment("DISPLAY", desktop.Name, overwrite: 1);
        using WindowHost host = new(new WindowSettings { Title = "Swipes" }, new MemoryFolder(), new Log(), seed: 1);
        SwipeRecorder board = new();
        host.Scenes.Kept.Add(
            new SceneObject("View")
            {
                Components = [new Camera()],
                Children = [Ui.Node("Canvas", new UiBox(), new Canvas(), Ui.Node("Board", UiBox.Fill(), board))],
            }
        );
        host.Shown += () => Thread.Sleep(40);
        host.Run(0.5);

        Task player = Task.Run(() => Swipe(desktop, desktop.FindWindow("Swipes")!.Value));
        for (int i = 0; i < 100 && board.Swipes.Count < Swipes; i++)
        {
            host.Run(0.1);
        }

        await player;
        Assert.Equal(
            Enumerable.Range(0, Swipes).Select(i => (new Vector2(100 + i, 460), new Vector2(170 + i, 460))),
            board.Swipes
        );
        Assert.True(board.MovedBeforeRelease);
    }

    private static void Swipe(Desktop desktop, nuint window)
    {
        for (int i = 0; i < Swipes; i++)
        {
            desktop.MovePointer(window, 100 + i, 500);
            desktop.PressButton(true);
            Thread.Sleep(10);
            desktop.MovePointer(window, 130 + i, 505);
            Thread.Sleep(10);
            desktop.MovePointer(window, 170 + i, 500);
            desktop.PressButton(false);
            Thread.Sleep(30);
        }
    }

    /// <summary>The X library reads the process's real environment, of which .NET keeps a copy of its own.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetEnvironment(string name, string value, int overwrite);
}
