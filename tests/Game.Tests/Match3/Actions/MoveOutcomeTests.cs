using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>What a swap or a hammer sets off, and what it counts.</summary>
public sealed class MoveOutcomeTests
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

    [Fact]
    public void Second_match_of_a_move_scores_double()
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
    public void A_piece_that_gives_moves_pays_them_when_it_arrives()
    {
        using PictureBoard board = new([".....", "....."], Put);

        board.At(2, 0).OnDestroySlot(new SlotDestroyParams());

        Assert.Equal(50, board.Game.movesRemaining);
        board.Rest();
        Assert.Equal(53, board.Game.movesRemaining);

        static void Put(LevelDefinition level) =>
            (level.slots[2].chipType, level.slots[2].itemLevel) = (ChipType.MoreMovesChip, 2);
    }

    [Fact]
    public void A_new_powerup_is_safe_until_it_has_grown_in()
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

    private static void ScoreNothingForGoals(LevelDefinition level) =>
        level.goals.goals.ForEach(static goal => goal.itemColor = ItemColor.Gray);
}
