using Corvella.Game.Tests.Match3.Levels;
using VxMatch3;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace Corvella.Game.Tests.LevelTools;

/// <summary>Whether a stage is as hard as its place asks.</summary>
public class StageBandTests
{
    /// <summary>The moves that ten games needed.</summary>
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
    public void Moves_are_judged_by_the_place_of_the_stage(
        int number,
        Difficulty difficulty,
        Difficulty before,
        int moves,
        string? miss
    )
    {
        StageBand band = StageBand.Of(number, new() { difficulty = difficulty }, new() { difficulty = before });

        // As many games as make chance small.
        Assert.Equal(miss, band.Miss(Results(games: 1000), Results(games: 1000), moves)?.ToString());
    }

    [Theory]
    [InlineData(10, "perhaps too hard")]
    [InlineData(1000, "too hard")]
    public void Few_games_prove_little(int games, string miss) =>
        Assert.Equal(miss, new StageBand("any", 70, 100).Miss(Results(games), Results(games), 15)?.ToString());

    [Theory]
    [InlineData(Difficulty.Normal, 11, null)]
    [InlineData(Difficulty.Normal, 10, "too hard for a casual player")]
    [InlineData(Difficulty.Hard, 10, null)]
    [InlineData(Difficulty.Hard, 9, "too hard for a casual player")]
    [InlineData(Difficulty.Nightmare, 10, null)]
    [InlineData(Difficulty.Nightmare, 9, "too hard for a casual player")]
    public void Who_plays_on_the_side_wins_now_and_then(Difficulty difficulty, int casualMoves, string? miss)
    {
        StageBand band = StageBand.Of(30, new() { difficulty = difficulty }, null) with { Least = 0, Most = 100 };
        GameResults casual = Results(games: 1000, more: 20 - casualMoves);

        Assert.Equal(miss, band.Miss(Results(games: 1000, more: -20), casual, 20)?.ToString());
    }

    [Fact]
    public void The_casual_player_needs_more_moves()
    {
        List<LevelDefinition> boards = StageFiles.ReadAll(ShippedLevelTests.Folder)[4].Boards;

        GameResults good = new LevelTrial(boards).Play(games: 20);
        GameResults casual = new LevelTrial(boards) { IsCasual = true }.Play(games: 20);

        Assert.True(casual.MovesForShare(0.5f) > good.MovesForShare(0.5f));
    }

    [Fact]
    public void A_game_that_never_ends_fits_no_band()
    {
        GameResults results = Results(games: 10);
        results.gameResults.Add(new() { randomSeed = 7, fault = "no move is left" });

        BandMiss? miss = new StageBand("any", 0, 100).Miss(results, Results(games: 10), 26);

        Assert.Equal("seed 7 isn't finished: no move is left", miss?.ToString());
    }

    [Fact]
    public void Moves_won_on_the_board_are_not_asked_of_the_budget()
    {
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
    /// <param name="more">Moves than <see cref="Needed"/> tells.</param>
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
