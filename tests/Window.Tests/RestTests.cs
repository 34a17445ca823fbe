using Corvella.Engine;
using Corvella.Screens;
using Corvella.Window.Tests.Playing;
using VxMatch3;

namespace Corvella.Window.Tests;

/// <summary>A screen that nobody attends to costs nothing: it isn't drawn any more.</summary>
[Collection(OwnWindow.Collection)]
public sealed class RestTests
{
    private const string Title = "Rest";

    [Fact]
    public void Screens_come_to_rest_when_the_player_turns_away_and_wake_with_the_pointer()
    {
        using Desktop desktop = new();
        using WindowHost host = OwnWindow.Open(desktop, new WindowSettings { Title = Title, Size = (400, 700) });
        GameAssets.DefineIn(host.Assets);
        MainScene.DefineIn(host.Scenes, Task.CompletedTask);
        host.Scenes.Load(MainScene.Name);
        nuint window = desktop.FindWindow(Title)!.Value;
        host.Run(3);
        AssertRests("the first words, with their arrow");

        Find<TalkingDialog>().Hide();
        Find<GiftBoxScreen>().Show(new GiftBoxScreen.ShowArguments("Gift", null));
        AssertRests("a gift that can hardly wait");

        Find<StageRoad>().StartGame(new Match3GameParams());
        AssertRests("a lesson with its hand and its hint");

        void AssertRests(string what)
        {
            desktop.Focus(window);
            desktop.MovePointer(window, 20, 20);
            Until(static frames => frames > 2, $"{what}: doesn't move although somebody attends");
            desktop.Focus(0);
            Until(static frames => frames == 0, $"{what}: never comes to rest");
        }

        void Until(Predicate<int> isSo, string fault)
        {
            for (int second = 0; !isSo(FramesIn(1)); second++)
            {
                Assert.True(second < 30, fault);
            }
        }

        int FramesIn(double seconds)
        {
            int before = host.DrawnFrames;
            host.Run(seconds);
            return host.DrawnFrames - before;
        }
    }

    private static T Find<T>()
        where T : Component => NavigationManager.instance!.GetObject<T>()!;
}
