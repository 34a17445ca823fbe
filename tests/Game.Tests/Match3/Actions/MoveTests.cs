using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>What a swap or a hammer sets off, and what it counts.</summary>
public sealed class MoveTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Swap_that_makes_nothing_goes_back_and_does_not_count(bool instant)
    {
        using PictureBoard board = new([".....", ".....", "....."]);
        Chip first = board.At(1, 1).chip!;
        Chip second = board.At(2, 1).chip!;

        board.Swap(1, 1, 2, 1, instant);
        board.Rest();

        Assert.Equal((first, second), (board.At(1, 1).chip, board.At(2, 1).chip));
        Assert.Equal(0, board.Game.board.userMovesCount);
        Assert.Equal(0, board.At(1, 1).LockCount + board.At(2, 1).LockCount);
    }

    [Fact]
    public void Match_of_five_makes_a_disco_ball_where_the_piece_went_and_counts_its_pieces()
    {
        using PictureBoard board = new(["gy.bp", "rrbrr", "byrgp", "pg.yb"]);

        board.Swap(2, 1, 2, 2);
        board.Rest();

        Assert.Equal(ChipType.DiscoBall, board.At(2, 2).chip!.chipType);
        Assert.Equal(5, board.Collected(ItemColor.Red));
        Assert.Equal(1, board.Game.board.userMovesCount);
    }

    [Fact]
    public void Powerup_swapped_into_a_match_fires_after_it()
    {
        using PictureBoard board = new(["gy.bp", "rrHyg", "byrgp", "pg.yb"]);

        board.Swap(2, 2, 2, 1);
        board.Rest();

        Assert.Equal([".....", "xxx..", "xxxxx", "....."], board.Hits());
    }

    [Fact]
    public void First_match_scores_once_and_pieces_of_goals_score_singly()
    {
        string[] rows = ["gy.bp", "rrbyg", "byrgp", "pg.yb"];
        using (PictureBoard board = new(rows, level => level.goals.goals[0].itemColor = ItemColor.Gray))
        {
            board.Swap(2, 1, 2, 2);
            board.Rest();
            Assert.Equal(60, board.Game.board.userScore);
        }

        using (PictureBoard board = new(rows))
        {
            board.Swap(2, 1, 2, 2);
            board.Rest();
            Assert.Equal(180, board.Game.board.userScore);
        }
    }

    [Theory]
    [InlineData(PowerupType.Hammer, new[] { ".....", ".....", "..x..", ".....", "....." })]
    [InlineData(PowerupType.PowerHammer, new[] { "..x..", "..x..", "xxxxx", "..x..", "..x.." })]
    public void Hammer_hits_without_counting_a_move(PowerupType type, string[] hits)
    {
        using PictureBoard board = new([".....", ".....", ".....", ".....", "....."]);
        HammerHitAction hammer = new();
        hammer.Init(
            new HammerHitAction.InitArguments
            {
                game = board.Game,
                completeArguments = new PowerupPlacementHandler.PlacementCompleteArguments
                {
                    initArguments = new() { powerup = new PowerupsDB.PowerupDefinition { type = type } },
                    isSuccess = true,
                    targetSlot = board.At(2, 2),
                },
            }
        );

        board.Game.board.actionManager.AddAction(hammer);
        board.Rest();

        Assert.Equal(hits, board.Hits());
        Assert.Equal(0, board.Game.board.userMovesCount);
        Assert.False(board.Game.isUserInteractionSuspended);
    }

    [Fact]
    public void Pickup_that_is_collected_while_it_slides_stays_collected()
    {
        using PictureBoard board = new(
            ["....", "....", "...."],
            level => level.GetSlot(new IntVector2(1, 1))!.chipType = ChipType.CookiePickup
        );
        Chip cookie = board.At(1, 1).chip!;
        board.Swap(1, 1, 2, 1);
        board.At(1, 1).OnDestroyNeighbourSlot(board.At(0, 1), new SlotDestroyParams());
        for (int i = 0; i < 30; i++)
        {
            board.Step();
            Assert.Null(cookie.slot);
        }
    }
}
