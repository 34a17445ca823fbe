using Corvella.Game.Tests.Match3.Levels;
using VxMatch3;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace Corvella.Game.Tests.LevelTools;

/// <summary>The check whether a stage is as hard as its place in the list of stages demands.</summary>
public class StageBandTests
{
    /// <summary>
    /// The moves that ten games needed: 24 moves win 80 % of them, 16 win 70 %, 12 win 30 %, and 11 win 20 %.
    /// </summary>
    private static readonly int[] Needed = [10, 11, 12, 13, 14, 15, 16, 24, 25, 26];

    [Theory]
    [InlineData(10, Difficulty.Normal, Difficulty.Normal, 24, "too hard")]
    [InlineData(11, Difficulty.Normal, Difficulty.Normal, 24, null)]
    [InlineData(26, Difficulty.Normal, Difficulty.Normal, 24, "too easy")]
    [InlineData(27, Difficulty.Normal, Difficulty.Hard, 24, null)]
    [InlineData(26, Difficulty.Normal, Difficulty.Normal, 16, "lost by too much")]
    [InlineData(30, Difficulty.Hard, Difficulty.Normal, 12, null)]
    [InlineData(40, Difficulty.Nightmare, Difficulty.Normal, 12, "too easy")]
    [InlineData(40, Difficulty.Nightmare, Difficulty.Normal, 11, null)]
    public void How_many_moves_a_stage_may_have_depends_on_its_place_and_difficulty(
        int number,
        Difficulty difficulty,
        Difficulty before,
        int moves,
        string? miss
    )
    {
        StageBand band = StageBand.Of(number, new() { difficulty = difficulty }, new() { difficulty = before });

        // With so many games, each result is sure.
        Assert.Equal(miss, band.Miss(Results(games: 1000), Results(games: 1000), moves)?.ToString());
    }

    [Theory]
    [InlineData(10, "perhaps too hard")]
    [InlineData(1000, "too hard")]
    public void With_few_games_a_stage_is_only_perhaps_too_hard(int games, string miss) =>
        Assert.Equal(
            miss,
            new StageBand("any", Least: 70, Most: 100)
                .Miss(good: Results(games), casual: Results(games), moves: 15)
                ?.ToString()
        );

    [Theory]
    [InlineData(Difficulty.Normal, 11, null)]
    [InlineData(Difficulty.Normal, 10, "too hard for a casual player")]
    [InlineData(Difficulty.Hard, 10, null)]
    [InlineData(Difficulty.Hard, 9, "too hard for a casual player")]
    [InlineData(Difficulty.Nightmare, 10, null)]
    [InlineData(Difficulty.Nightmare, 9, "too hard for a casual player")]
    public void A_casual_player_must_win_often_enough(Difficulty difficulty, int moves, string? miss)
    {
        StageBand band = StageBand.Of(30, new() { difficulty = difficulty }, null) with { Least = 0, Most = 100 };
        GameResults alwaysWon = Results(games: 1000, more: -20);

        Assert.Equal(miss, band.Miss(alwaysWon, Results(games: 1000), moves)?.ToString());
    }

    [Fact]
    public void The_simulated_casual_player_needs_more_moves_than_the_good_one()
    {
        List<LevelDefinition> boards = StageFiles.ReadAll(ShippedLevelTests.Folder)[4].Boards;

        GameResults good = new LevelTrial(boards).Play(games: 20);
        GameResults casual = new LevelTrial(boards) { IsCasual = true }.Play(games: 20);

        Assert.True(casual.MovesForShare(0.5f) > good.MovesForShare(0.5f));
    }

    [Fact]
    public void A_stage_with_a_game_that_never_ends_is_faulty_whatever_its_difficulty()
    {
        GameResults results = Results(games: 10);
        results.gameResults.Add(new() { randomSeed = 7, fault = "no move is left" });

        BandMiss? miss = new StageBand("any", Least: 0, Most: 100).Miss(results, Results(games: 10), moves: 26);

        Assert.Equal("seed 7 isn't finished: no move is left", miss?.ToString());
    }

    [Fact]
    public void The_moves_that_a_level_must_give_dont_include_those_won_on_the_board()
    {
        // M is a piece that gives one more move.
        const string Text = """
            level: spare
            moves: 1
            goal: Chip Red 40
            colors: 4
            board:
            ......
            ......
            ..M...
            ......
            ......
            ......
            """;

        GameResults results = new LevelTrial([new LevelReader("spare.txt", Text).Read().Level]).Play(games: 3);

        Assert.All(results.gameResults, static game => Assert.Equal(game.numberOfMoves - 1, game.budgetNeeded));
    }

    /// <param name="games">A multiple of ten.</param>
    /// <param name="more">Added to each number of moves in <see cref="Needed"/>.</param>
    private static GameResults Results(int games, int more = 0) =>
        new()
        {
            gameResults =
            [
                .. Enumerable
                    .Range(0, games)
                    .Select(game => new GameResults.GameResult
                    {
                        numberOfMoves = Needed[game % Needed.Length] + more,
                        isComplete = true,
                    }),
            ],
        };
}
