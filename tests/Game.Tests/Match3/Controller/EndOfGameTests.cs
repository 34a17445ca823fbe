using Corvella.Economy;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>How a level is won or lost, how moves left are paid, and how bought moves continue a lost level.</summary>
public class EndOfGameTests : StageFixture
{
    private static string Board(int moves, int reds) =>
        $"""
            level: short
            moves: {moves}
            goal: Chip Red {reds}
            colors: 5

            board:
            ygbpy
            gbpyg
            rrgrb
            bpygb
            gybpg
            """;

    [Fact]
    public void Reaching_the_goal_with_the_last_move_wins()
    {
        Start(Board(moves: 1, reds: 3));
        Swap(3, 2, 2, 2);
        Settle();
        Run(1);
        Assert.True(stage.result!.isWin);
    }

    [Fact]
    public void No_piece_can_be_moved_while_the_last_move_still_takes_effect()
    {
        Start(Board(moves: 1, reds: 50));
        At(4, 4).chip!.RemoveFromGame();
        game.CreatePowerupInSlot(At(4, 4), ChipType.Bomb);
        Swap(3, 2, 2, 2);
        Run(0.1f);

        Assert.Null(stage.result);
        game.TapOnSlot(new IntVector2(4, 4), null);
        Settle();
        Assert.Equal(1, board.userMovesCount);
    }

    [Fact]
    public void A_level_is_lost_when_the_moves_run_out_and_goes_on_with_bought_moves()
    {
        Start(Board(moves: 1, reds: 50));
        Swap(3, 2, 2, 2);
        Settle();
        Run(1);
        Assert.False(stage.result!.isWin);
        Assert.True(board.isInteractionSuspended);

        BuyMovesPricesConfig.OfferConfig offer = new() { movesCount = 5 };
        offer.powerups.Add(new() { powerupType = ChipType.Bomb, count = 2 });
        game.ContinueGameAfterOffer(offer);
        game.ResumeGame();
        Run(3);
        Assert.Equal(5, game.movesRemaining);
        Assert.Equal(2, Count(ChipType.Bomb));
        Assert.Equal((false, false), (board.isInteractionSuspended, board.isEndConditionReached));
    }

    [Fact]
    public void The_time_played_is_zero_before_the_start()
    {
        Match3Game unstarted = new();
        Assert.Equal(0, unstarted.timePlayed);
        Assert.Equal(0, unstarted.totalTimePlayed);
    }

    [Fact]
    public void A_board_that_has_no_moves_even_after_a_reshuffle_gets_a_powerup()
    {
        StartWithoutGenerators(
            """
            level: no-way-out
            moves: 20
            goal: Chip Red 10
            colors: 5

            board:
            rg-by
            gb-yr
            """
        );
        Assert.True(Count(ChipType.Bomb) > 0);
    }

    [Fact]
    public void A_board_without_moves_or_room_for_a_powerup_ends_without_costing_a_life()
    {
        StartWithoutGenerators(
            """
            level: walled-in
            moves: 20
            goal: Chip Red 10
            colors: 5

            board:
            rgb

            chain:
            111
            """
        );
        Run(20);
        Assert.True(stage.isStuck);
        Assert.False(stage.result!.isWin);
    }

    [Theory]
    [InlineData(4)]
    [InlineData(100)] // More than there is room for at once.
    public void Moves_left_after_a_win_turn_into_powerups_and_are_paid_once(int moves)
    {
        Start(Board(moves, reds: 3));
        Swap(3, 2, 2, 2);
        Settle();
        Run(1);
        int paid = 0;
        long additionalCoins = game.StartWinAnimation(50, () => paid++);
        Run(60);
        Assert.Equal(1, paid);
        Assert.True(additionalCoins >= moves - 1);
        Assert.Equal(50 + additionalCoins, board.currentCoins);
        Assert.Equal(0, board.sortedSlotsUpdateList.Count(slot => slot.chip is { isPowerup: true }));
    }

    [Fact]
    public void The_payout_after_a_win_ends_even_if_new_powerups_fall_in()
    {
        Start(
            Board(moves: 4, reds: 3).Replace("colors: 5", "colors: 5\ntable: 60 Bomb Unknown 1\ngenerator: b table 0")
                + "\n\ngenerator:\nbbbbb\n.....\n.....\n.....\n....."
        );
        Swap(3, 2, 2, 2);
        Settle();
        Run(1);
        bool isPaid = false;
        game.StartWinAnimation(50, () => isPaid = true);
        Run(30);
        Assert.True(isPaid);
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 8)]
    public void The_payout_after_a_win_waits_for_the_banner_but_not_for_ever(bool isBannerDone, float seconds)
    {
        Start(Board(moves: 4, reds: 3));
        game.QuitGame(); // Stops the play, as a win does.
        game.isWellDoneShown = true;

        game.StartWinAnimation(0, static () => { });
        Run(seconds - 0.1f);
        Assert.Equal(0, board.actionManager.ActionCount + Count(ChipType.Bomb) + board.currentCoins);
        game.isWellDoneShownDone = isBannerDone;
        Run(0.2f);

        Assert.NotEqual(0, board.actionManager.ActionCount);
    }

    [Fact]
    public void The_moves_can_be_reduced_to_one_even_if_some_were_bought()
    {
        Start(Board(moves: 9, reds: 50));
        board.additionalMoves = 5;

        game.Leave1Move();

        Assert.Equal(1, game.movesRemaining);
    }
}
