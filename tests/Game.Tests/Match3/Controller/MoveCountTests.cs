using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>Which swaps and taps are moves, and what they cost and score.</summary>
public class MoveCountTests : StageFixture
{
    private const string Board = """
        level: moves
        moves: 20
        goal: Chip Red 100
        colors: 5

        board:
        ygbpy
        gbpyg
        rrgrb
        bpygb
        gybpg
        """;

    [Fact]
    public void A_swap_that_matches_costs_a_move_and_scores()
    {
        Start(Board);
        Assert.True(Swap(3, 2, 2, 2));
        Settle();
        Assert.Equal(1, board.userMovesCount);
        Assert.Equal(97, game.goals.goals[0].RemainingCount);
        Assert.True(board.userScore > 0);
        Assert.Equal(GameStats.MoveType.Match, board.gameStats.moves.Single().moveType);
    }

    [Fact]
    public void A_swap_without_a_match_goes_back_and_costs_nothing()
    {
        Start(Board);
        ItemColor[] before = [ColorAt(0, 0), ColorAt(1, 0)];
        Assert.True(Swap(0, 0, 1, 0));
        Settle();
        Assert.Equal(0, board.userMovesCount);
        Assert.Equal(before, [ColorAt(0, 0), ColorAt(1, 0)]);
    }

    [Fact]
    public void Refused_swaps_change_nothing()
    {
        Start(Board);
        Assert.False(Swap(0, 0, -1, 0)); // The piece only shakes, which is an action.
        Assert.Equal(1, board.actionManager.ActionCount);
        Assert.False(Swap(-1, 0, 0, 0));
        Assert.Equal(1, board.actionManager.ActionCount);
        Settle();

        VxMatch3.Lock held = new() { isSlotSwipeSuspended = true };
        held.LockSlot(At(3, 2));
        Assert.False(Swap(3, 2, 2, 2));
        held.UnlockAll();
        board.isInteractionSuspended = true;
        Assert.False(Swap(3, 2, 2, 2));
        Assert.Empty(board.gameStats.moves);
    }

    [Fact]
    public void A_wall_stops_a_swap_from_either_side()
    {
        Start(Board + "\n\nwall:\n.....\n.....\n..>..\n.....\n.....\n");
        Assert.False(Swap(3, 2, 2, 2));
        Assert.False(Swap(2, 2, 3, 2));
    }

    [Theory]
    [InlineData(ChipType.Bomb, ChipType.HorizontalRocket, GameStats.MoveType.PowerupMix)]
    [InlineData(ChipType.VerticalRocket, ChipType.Chip, GameStats.MoveType.PowerupActivation)]
    public void A_move_with_powerups_is_recorded_as_a_mix_or_an_activation(
        ChipType first,
        ChipType second,
        GameStats.MoveType type
    )
    {
        Start(Board);
        Replace(0, 0, first);
        if (second != ChipType.Chip)
        {
            Replace(1, 0, second);
        }

        Assert.True(Swap(0, 0, 1, 0));
        Assert.Equal(type, board.gameStats.moves.Single().moveType);
        Settle();
        Assert.Equal(1, board.userMovesCount);
    }

    [Fact]
    public void A_tapped_rocket_fires_and_a_tapped_disco_ball_only_counts_the_tap()
    {
        Start(Board);
        Replace(4, 0, ChipType.DiscoBall);
        game.TapOnSlot(new IntVector2(4, 0), null);
        Settle();
        Assert.Equal(ChipType.DiscoBall, TypeAt(4, 0));
        Assert.Equal(0, board.userMovesCount);

        Replace(0, 0, ChipType.HorizontalRocket);
        game.TapOnSlot(new IntVector2(0, 0), null);
        Settle();
        Assert.Equal(1, board.userMovesCount);
        Assert.Equal(0, Count(ChipType.HorizontalRocket));
        Assert.Equal(2, board.gameStats.powerupsUsedByTap);
    }

    private void Replace(int x, int y, ChipType type)
    {
        At(x, y).chip!.RemoveFromGame();
        game.CreatePowerupInSlot(At(x, y), type);
    }
}
