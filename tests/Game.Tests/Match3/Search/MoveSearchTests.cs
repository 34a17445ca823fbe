using VxMatch3;

namespace Corvella.Game.Tests.Match3.Search;

/// <summary>Which moves are found, and which of them a hint shows or the automatic player makes.</summary>
public class MoveSearchTests : StageFixture
{
    private const string TwoMoves = """
        level: two-moves
        moves: 20
        goal: Chip Blue 100
        colors: 5

        board:
        ygpgy
        rrgrp
        gpygy
        bbgbp
        """;

    /// <summary>Compares the search with trying out all swaps one by one.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(6)]
    public void The_search_for_moves_finds_exactly_the_swaps_that_make_a_match(int colors)
    {
        LevelDefinition level = TestLevels.Plain(8, 7);
        level.numChips = colors;
        level.GetSlot(new IntVector2(3, 3))!.slotType = SlotType.Empty;
        level.GetSlot(new IntVector2(5, 2))!.wallSettings.right = true;
        level.GetSlot(new IntVector2(1, 4))!.chainLevel = 1;
        Start(level);
        for (int i = 0; i < 40; i++)
        {
            Recolor();
            board.potentialMatches.FindPotentialMatches(game);
            IEnumerable<string> found = board.potentialMatches.matchesList.Select(match =>
                NameOfSwap(match.positionOfSlotMissingForMatch, match.swipeSlot.position)
            );
            Assert.Equal(SwapsThatMatch().Order(), found.Distinct().Order());
        }
    }

    /// <summary>A powerup may be swapped with an empty cell, but a swipe can't begin on an empty cell.</summary>
    [Fact]
    public void The_gesture_of_a_move_with_a_powerup_begins_on_the_powerup()
    {
        LevelDefinition level = TestLevels.Plain(6, 6);
        level.GetSlot(new IntVector2(2, 2))!.chipType = ChipType.Bomb;
        Start(level);
        game.aiPlayer.FillPotentialMoves();

        IEnumerable<IntVector2> starts = game
            .aiPlayer.potentialMoves.Where(move => move.powerupActivation is not null)
            .Select(move => move.gesture.from);
        Assert.Equal(Enumerable.Repeat(new IntVector2(2, 2), 5), starts); // A tap and four swaps.
    }

    [Fact]
    public void No_powerup_is_swapped_through_a_wall()
    {
        LevelDefinition level = TestLevels.Plain(6, 6);
        level.GetSlot(new IntVector2(2, 2))!.chipType = ChipType.Bomb;
        level.GetSlot(new IntVector2(2, 2))!.wallSettings.right = true;
        level.GetSlot(new IntVector2(3, 2))!.chipType = ChipType.VerticalRocket;
        level.GetSlot(new IntVector2(2, 3))!.wallSettings.down = true;
        Start(level);

        Assert.Empty(board.powerupCombines.combines);
        Assert.Equal(3 + 4, board.powerupActivations.powerups.Count); // A tap each, and swaps where no wall is.
    }

    [Theory]
    [InlineData(SuggestMoveType.Normal)]
    [InlineData(SuggestMoveType.MatchesWithoutPowerupCreate)]
    [InlineData(SuggestMoveType.PreferBombs)]
    public void A_hint_shows_the_move_that_helps_the_goal(SuggestMoveType policy)
    {
        StartWithoutGenerators(TwoMoves);
        game.level.suggestMoveType = policy;
        Assert.Equal(new IntVector2(2, 0), game.SelectSuggestedMove().potentialMatch!.positionOfSlotMissingForMatch);
    }

    [Theory]
    [InlineData(SuggestMoveType.Normal)]
    [InlineData(SuggestMoveType.PreferBombs)]
    public void A_hint_prefers_two_powerups_side_by_side(SuggestMoveType policy)
    {
        StartWithoutGenerators(TwoMoves.Replace("ygpgy", "ygDDy").Replace("Chip Blue", "Chip Yellow"));
        game.level.suggestMoveType = policy;
        Assert.NotNull(game.SelectSuggestedMove().powerupCombine);
    }

    [Fact]
    public void A_hint_prefers_moves_that_make_a_powerup_unless_only_one_move_is_left()
    {
        StartWithoutGenerators(TwoMoves.Replace("rrgrp", "rrgrr").Replace("ygpgy", "ygrgy"));
        Assert.Equal(ChipType.DiscoBall, game.SelectSuggestedMove().potentialMatch!.createdPowerup);

        game.Leave1Move();
        Assert.Equal(ChipType.RandomChip, game.SelectSuggestedMove().potentialMatch!.createdPowerup); // None.
    }

    /// <summary>
    /// The best move matches the blue pieces in the lowest row. The other one makes a disco ball from the red pieces in
    /// the second row.
    /// </summary>
    [Theory]
    [InlineData("Blue", ".....\n22...\n.....\n.....")]
    [InlineData("Purple", ".....\n.....\n.....\n22...")]
    public void On_the_last_move_a_hint_prefers_goals_to_grass_and_grass_to_powerups(string goal, string grass)
    {
        string board = TwoMoves.Replace("rrgrp", "rrgrr").Replace("ygpgy", "ygrgy").Replace("Blue", goal);
        StartWithoutGenerators($"{board}\n\nslate:\n{grass}");
        game.Leave1Move();

        Assert.Equal(new IntVector2(2, 0), game.SelectSuggestedMove().potentialMatch!.positionOfSlotMissingForMatch);
    }

    [Fact]
    public void A_level_can_hint_at_random_moves_except_when_the_second_move_is_due()
    {
        StartWithoutGenerators(TwoMoves);
        game.level.suggestMoveType = SuggestMoveType.GoodOnFirstAndLast2; // "First" means the second move.
        Assert.True(DifferentHints() > 1);
        board.userMovesCount = 1;
        Assert.Equal(1, DifferentHints());

        int DifferentHints() =>
            Enumerable
                .Range(0, 30)
                .DistinctBy(_ => game.SelectSuggestedMove().potentialMatch!.positionOfSlotMissingForMatch)
                .Count();
    }

    /// <summary>
    /// The same moves must lead to the same game, however long the player looks at hints between them.
    /// </summary>
    [Theory]
    [InlineData(SuggestMoveType.GoodOnFirstAndLast2)]
    [InlineData(SuggestMoveType.PreferBombs)]
    public void A_hint_doesnt_change_the_boards_later_random_numbers(SuggestMoveType policy)
    {
        StartWithoutGenerators(TwoMoves);
        game.level.suggestMoveType = policy;
        board.randomProvider.seed = 5;
        int[] expected = Draw();
        board.randomProvider.seed = 5;
        game.SelectSuggestedMove();
        Assert.Equal(expected, Draw());

        int[] Draw() => [.. Enumerable.Range(0, 3).Select(_ => game.RandomRange(0, int.MaxValue))];
    }

    [Fact]
    public void The_automatic_player_chooses_the_move_that_helps_the_goal()
    {
        StartWithoutGenerators(TwoMoves);
        game.aiPlayer.FindBestMove();
        Settle();
        Assert.Equal(97, game.goals.goals[0].RemainingCount);
    }

    /// <summary>
    /// Gives all pieces random colours that don't match yet: the game never searches a board that still has a match.
    /// </summary>
    private void Recolor()
    {
        do
        {
            foreach (Slot slot in board.sortedSlotsUpdateList)
            {
                slot.chip!.itemColor = board.availableColors[game.RandomRange(0, board.availableColors.Count)];
            }
        } while (board.findMatches.FindAllMatches().MatchesCount > 0);
    }

    private IEnumerable<string> SwapsThatMatch()
    {
        foreach (Slot slot in board.sortedSlotsUpdateList)
        {
            foreach (IntVector2 step in new[] { IntVector2.right, IntVector2.up })
            {
                if (game.GetSlot(slot.position + step) is { } other && IsMatchingSwap(slot, other))
                {
                    yield return NameOfSwap(slot.position, other.position);
                }
            }
        }
    }

    private bool IsMatchingSwap(Slot a, Slot b)
    {
        bool isForbidden = a.isSlotSwapSuspended || b.isSlotSwapSuspended || a.isSwipeSuspendedTo(b);
        if (isForbidden)
        {
            return false;
        }

        Exchange(a, b);
        bool isMatching = board.findMatchesOutside.FindAllMatches().MatchesCount > 0;
        Exchange(a, b);
        return isMatching;
    }

    private static void Exchange(Slot a, Slot b) =>
        (a.chip!.itemColor, b.chip!.itemColor) = (b.chip.itemColor, a.chip.itemColor);

    private static string NameOfSwap(IntVector2 a, IntVector2 b) =>
        (a.x + a.y) < (b.x + b.y) ? $"{a} and {b}" : $"{b} and {a}";
}
