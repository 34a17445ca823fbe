using Corvella.Server.Tests;
using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

/// <summary>One player, two real games and the real server.</summary>
public sealed class CloudTests
{
    [Fact]
    public void Progress_follows_the_player_and_after_playing_apart_the_one_further_on_wins()
    {
        using ServerProcess server = new(Path.Combine(PlayedGame.FindRepository(), "serve"));
        using PlayedGame desk = new("cloud desk", "--services", server.ServicesFile, "--size", "540x960");
        using PlayedGame laptop = new("cloud laptop", "--services", server.ServicesFile, "--size", "540x960");
        desk.UntilButton("Buy floor");
        desk.Buy("floor", look: 2);
        RoadTests.WinLevel(desk);
        desk.UntilButton("Level 2");
        SignIn(desk);

        SignIn(laptop);
        laptop.UntilButton("Level 2");
        laptop.UntilButton("Buy walls");
        laptop.Picture("has all of it");

        server.Kill();
        desk.Buy("walls", look: 1);
        desk.UntilButton("Buy window");
        RoadTests.WinLevel(laptop, "Level 2");
        laptop.UntilButton("Level 3");
        server.StartAgain();

        // Whichever is heard first, and even if a game was too busy to notice that it was put away.
        desk.Until(
            "the other's progress has come",
            now =>
            {
                if (!now.Texts.Contains("Level 3"))
                {
                    ComeBackTo(laptop);
                    ComeBackTo(desk);
                }

                return now.Texts.Contains("Level 3");
            }
        );
        desk.UntilButton("Level 3");
        desk.UntilButton("Buy walls");
        desk.Picture("the one further on has won");
        laptop.UntilButton("Buy walls");

        // Closed at once, it tells the server all the same.
        laptop.Buy("walls", look: 1);
        laptop.Close();
        desk.Until(
            "the last purchase has come",
            now =>
            {
                if (now.FindButton("Buy window") is null)
                {
                    ComeBackTo(desk);
                }

                return now.FindButton("Buy window") is not null;
            }
        );
        Assert.DoesNotContain(desk.Log.Concat(laptop.Log), line => line.Contains(server.Setting("account")));
        desk.Close();
    }

    private static void SignIn(PlayedGame game)
    {
        game.Tap("Button ui/gear");
        game.UntilButton("Sign in");
        game.Picture("settings");
        game.Tap("Sign in");
        game.UntilText("Login success");
        game.Picture("signed in");
        game.Tap("OK");
        game.Tap("Done");
    }

    /// <summary>A window that was put away at home, while nobody talked, asks the server when it is back.</summary>
    private static void ComeBackTo(PlayedGame game)
    {
        game.UntilButton("Button ui/gear");
        game.Minimise();
        Thread.Sleep(500);
        game.Restore();
        Thread.Sleep(500);
    }
}
