using System.Numerics;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>How the preview of a gesture locks and changes its cells.</summary>
public sealed class GesturePreviewTests
{
    private readonly CompositeAffector preview = new();

    [Fact]
    public void The_previews_of_all_powerups_lock_their_area_and_unlock_it_again()
    {
        foreach (
            (string powerups, int lockedSlots) in (ReadOnlySpan<(string, int)>)
                [
                    ("B", 13),
                    ("H", 7),
                    ("V", 7),
                    ("S", 5),
                    ("D", 0),
                    ("BB", 49),
                    ("HV", 12),
                    ("BH", 32),
                    ("SB", 5),
                    ("SS", 0),
                    ("DD", 0),
                ]
        )
        {
            using PictureBoard board = Draw(powerups);
            Show(board, powerups.Length);

            Assert.Equal(
                (powerups, lockedSlots),
                (powerups, board.Game.board.slots.Count(slot => slot!.LockCount > 0))
            );

            preview.ReleaseLocks();
            Assert.All(board.Game.board.slots, slot => Assert.Equal(0, slot!.LockCount));
            preview.ApplyLocks();
            preview.OnUpdate(default);
            preview.Clear();
            Assert.All(
                board.Game.board.slots,
                slot =>
                    Assert.Equal(
                        (0, Vector3.Zero, Vector3.One),
                        (slot!.LockCount, slot.offsetPosition, slot.offsetScale)
                    )
            );
        }
    }

    [Theory]
    [InlineData("DB", true)]
    [InlineData("HD", true)]
    [InlineData("DS", true)]
    [InlineData("DB", false)]
    public void The_preview_of_a_disco_ball_mix_replaces_pieces_by_powerups_that_then_fire_once(
        string powerups,
        bool isAccepted
    )
    {
        using PictureBoard board = new(
            [$"r-r-r", "-----", $"b{powerups}gy", "-----", "r-p-g"],
            static level => level.GetSlot(new IntVector2(1, 2))!.hasCarpet = true
        );
        Slot first = board.At(1, 2);
        Slot second = board.At(2, 2);
        Chip ball = (powerups[0] == 'D' ? first : second).chip!;
        VxMatch3.Lock inputLock = new() { isAvailableForDiscoBombSuspended = true };
        inputLock.LockSlots([first, second]);
        CompositeAffector.InitArguments arguments = new() { game = board.Game };
        arguments.AddSwipedSlot(first).SetMix(second);
        preview.Init(arguments);
        RunUntilItCanFinish(board);

        Assert.Equal(6, board.Game.board.slots.Count(slot => slot?.chip is { isPowerup: true }));
        Assert.Equal(Vector3.Zero, ball.slot!.offsetPosition);

        Match3Game.SwitchSlotsArguments move = new()
        {
            pos1 = first.position,
            pos2 = second.position,
            instant = true,
        };
        preview.AddToSwitchSlotArguments(ref move);
        preview.Clear();
        inputLock.UnlockAll();
        if (isAccepted)
        {
            Assert.True(board.Game.TrySwitchSlots(move));
        }

        move.Clear();
        Assert.False(ball.isRemovedFromGame, "The ball is seen to burst; it doesn't just vanish.");
        board.Rest();

        Assert.True(ball.isRemovedFromGame);
        Assert.DoesNotContain(board.Game.board.slots, slot => slot?.chip is { isPowerup: true });
        Assert.Equal(4, board.Collected(ItemColor.Red));
        Assert.True(board.At(0, 4).hasCarpet);
        Assert.Equal(isAccepted ? 1 : 0, board.Game.board.userMovesCount);
        Assert.All(board.Game.board.slots, slot => Assert.Equal(0, slot?.LockCount ?? 0));
    }

    private static PictureBoard Draw(string powerups)
    {
        string[] rows = [.. Enumerable.Repeat(".......", 7)];
        rows[3] = powerups.Length == 1 ? $"...{powerups}..." : $"..{powerups}...";
        return new PictureBoard(rows);
    }

    private void Show(PictureBoard board, int powerupCount)
    {
        CompositeAffector.InitArguments arguments = new() { game = board.Game };
        CompositeAffector.SwipedSlot swiped = arguments.AddSwipedSlot(board.At(powerupCount == 1 ? 3 : 2, 3));
        if (powerupCount == 2)
        {
            swiped.SetMix(board.At(3, 3));
        }

        preview.Init(arguments);
    }

    private void RunUntilItCanFinish(PictureBoard board)
    {
        for (int step = 0; !preview.canFinish; step++)
        {
            Assert.True(step < 600);
            preview.OnUpdate(default);
            board.Step();
        }
    }
}
