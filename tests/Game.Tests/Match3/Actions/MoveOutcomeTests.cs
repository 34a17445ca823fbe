using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>What swaps, blasts and hammers do, and what they score.</summary>
public sealed class MoveOutcomeTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_swap_without_a_match_goes_back_and_doesnt_count_as_a_move(bool instant)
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
    public void A_match_of_five_makes_a_disco_ball_in_the_cell_of_the_moved_piece_and_counts_for_the_goal()
    {
        using PictureBoard board = new(["gy.bp", "rrbrr", "byrgp", "pg.yb"]);

        board.Swap(2, 1, 2, 2);
        board.Rest();

        Assert.Equal(ChipType.DiscoBall, board.At(2, 2).chip!.chipType);
        Assert.Equal(5, board.Collected(ItemColor.Red));
        Assert.Equal(1, board.Game.board.userMovesCount);
    }

    [Fact]
    public void A_powerup_swapped_for_a_piece_that_matches_fires_after_the_match()
    {
        using PictureBoard board = new(["gy.bp", "rrHyg", "byrgp", "pg.yb"]);

        board.Swap(2, 2, 2, 1);
        board.Rest();

        Assert.Equal([".....", "xxx..", "xxxxx", "....."], board.Hits());
    }

    [Fact]
    public void A_match_scores_once_but_pieces_that_a_goal_wants_score_singly()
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

    [Fact]
    public void The_second_match_of_a_move_scores_double()
    {
        using PictureBoard board = new(["gybpy", "rrbyg", "bbrgp", "pggyb"], ScoreNothingForGoals);

        board.Swap(2, 2, 2, 1);

        board.Rest();
        Assert.Equal(60 + (2 * 60), board.Game.board.userScore);
    }

    [Theory]
    [InlineData("piece", 0)]
    [InlineData("crate", 30)]
    [InlineData("bubble", 60)]
    [InlineData("bomb", 100)]
    public void A_blast_scores_by_what_it_hits(string content, int points)
    {
        using PictureBoard board = new([content == "bomb" ? "B...." : "....."], Put);

        board.At(0, 0).OnDestroySlot(new SlotDestroyParams { isHitByBomb = true });

        board.Rest();
        Assert.Equal(points, board.Game.board.userScore);

        void Put(LevelDefinition level)
        {
            ScoreNothingForGoals(level);
            level.slots[0].boxLevel = content == "crate" ? 1 : 0;
            level.slots[0].hasBubbles = content == "bubble";
        }
    }

    [Fact]
    public void A_piece_with_extra_moves_gives_them_at_the_end_of_its_flight()
    {
        using PictureBoard board = new([".....", "....."], Put);

        board.At(2, 0).OnDestroySlot(new SlotDestroyParams());

        Assert.Equal(50, board.Game.movesRemaining);
        board.Rest();
        Assert.Equal(53, board.Game.movesRemaining);

        static void Put(LevelDefinition level)
        {
            level.slots[2].chipType = ChipType.MoreMovesChip;
            level.slots[2].itemLevel = 2;
        }
    }

    [Fact]
    public void A_new_powerup_cant_be_destroyed_while_it_appears()
    {
        using PictureBoard board = new(["gy.bp", "rrbrr", "byrgp", "pg.yb"]);
        board.Swap(2, 1, 2, 2);
        while (board.At(2, 2).chip is not { chipType: ChipType.DiscoBall })
        {
            board.Step();
        }

        board.At(2, 2).OnDestroySlot(new SlotDestroyParams { isHitByBomb = true });

        Assert.NotNull(board.At(2, 2).chip);
    }

    [Theory]
    [InlineData(PowerupType.Hammer, new[] { ".....", ".....", "..x..", ".....", "....." })]
    [InlineData(PowerupType.PowerHammer, new[] { "..x..", "..x..", "xxxxx", "..x..", "..x.." })]
    public void A_hammer_hits_its_cells_without_counting_as_a_move(PowerupType type, string[] hits)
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
    public void A_pickup_that_is_collected_during_a_swap_stays_collected()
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

    private static void ScoreNothingForGoals(LevelDefinition level) =>
        level.goals.goals.ForEach(static goal => goal.itemColor = ItemColor.Gray);
}
