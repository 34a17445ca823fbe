using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

public sealed class SwipeTests
{
    /// <summary>Each pair of rows holds a move: the piece above the gap goes down.</summary>
    private static readonly string[] Moves = ["..r..b..y.", "rr.bb.yy..", "..........", "..y..g..p.", "yy.gg.pp.."];

    [Fact]
    public void Every_swipe_is_a_move_at_twenty_a_second()
    {
        using HeadlessHost host = new();
        Match3Game game = LevelWindow.ShowLevel(host, PictureBoard.Draw(Moves), isAutomatic: false);

        foreach (
            IntVector2 start in (ReadOnlySpan<IntVector2>)
                [new(2, 4), new(5, 4), new(8, 4), new(2, 1), new(5, 1), new(8, 1)]
        )
        {
            Vector2 from = LevelWindow.ScreenPosition(game, start);
            Vector2 to = LevelWindow.ScreenPosition(game, start + IntVector2.down);
            host.Input.Press(0, from);
            host.Input.Move(0, to);
            host.Input.Release(0, to);
            Run(host, GameClock.StepsPerSecond / 20);
        }

        Run(host, 60);
        Assert.Equal(6, game.board.userMovesCount);
    }

    private static void Run(HeadlessHost host, int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            host.Step();
        }
    }
}
