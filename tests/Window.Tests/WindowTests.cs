using System.Net.Sockets;
using Corvella.Window.Tests.Playing;
using SkiaSharp;

namespace Corvella.Window.Tests;

/// <summary>The game as a good citizen of the desktop.</summary>
public sealed class WindowTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Starts_with_its_splash_and_ends_when_its_window_is_closed(bool isMinimised)
    {
        using PlayedGame game = new("start");
        game.UntilButton("Level 1");
        Assert.Equal(["Splash", "MainUI"], game.History.Select(screen => screen.Scene).Distinct());
        if (isMinimised)
        {
            game.Minimise();
        }

        game.Close();
    }

    [Fact]
    public void Plays_and_ends_while_the_sound_server_does_not_answer()
    {
        using TempFolder folder = new();
        using Socket server = new(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified) { Blocking = false };
        server.Bind(new UnixDomainSocketEndPoint(folder.PathOf("sound")));
        server.Listen();
        using PlayedGame game = new(new Desktop { SoundServer = $"unix:{folder.PathOf("sound")}" }, "silence");
        game.Until("the home comes up", static screen => screen.Scene == "MainUI");

        // Somebody still waits there: a game that waits itself only gets so far when the sound library has given up.
        using Socket waiting = server.Accept();
        Assert.Equal(1, waiting.Send([0]));
        game.Close();
    }

    [Fact]
    public void Shows_itself_whole_after_it_was_resized_covered_and_minimised()
    {
        using PlayedGame game = new("window");
        game.UntilButton("Level 1");

        // Nothing moves there, and what doesn't change is only drawn again if it was lost.
        game.Tap("Button ui/gear");
        game.UntilButton("Done");

        game.Resize(900, 700);
        AssertSeen(game, "wide");
        game.Resize(400, 1000);
        AssertSeen(game, "high");

        game.Cover().Dispose();
        AssertSeen(game, "uncovered");

        game.Minimise();
        game.Restore();
        AssertSeen(game, "restored");
        game.Close();
    }

    [Fact]
    public void A_button_is_lighter_while_the_pointer_lies_on_it()
    {
        using PlayedGame game = new("hover", "--size", "400x700");
        game.UntilButton("Level 1");
        int[] at = game.Screen.FindButton("Level 1")!.At;

        game.Point(at[0], at[1]);
        game.Until("the button is lit", _ => Red() is > 85 and < 110);
        game.Point(5, 350);
        game.Until("the button is as it was", _ => Red() is > 55 and < 75);
        game.Close();

        // Of its green, beside the words.
        byte Red()
        {
            using SKBitmap seen = game.See();
            return seen.GetPixel(at[0] - 80, at[1] + 5).Red;
        }
    }

    /// <summary>Every corner of the window is painted; the server fills what isn't with black or with what lay there before.</summary>
    private static void AssertSeen(PlayedGame game, string name)
    {
        game.Until($"all of the window is painted: {name}", _ => IsPainted());
        game.Picture(name);

        bool IsPainted()
        {
            using SKBitmap seen = game.See();
            int[] columns = [5, seen.Width / 2, seen.Width - 5];
            int[] rows = [5, seen.Height / 2, seen.Height - 5];
            return columns.All(x => rows.All(y => ((uint)seen.GetPixel(x, y) & 0xFFFFFF) is not (0 or 0x808080)));
        }
    }
}
