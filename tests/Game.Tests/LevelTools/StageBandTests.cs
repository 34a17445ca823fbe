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

        Assert.Equal(miss, band.Miss(Results(), moves));
    }

    [Fact]
    public void A_game_that_never_ends_fits_no_band()
    {
        GameResults results = Results();
        results.gameResults.Add(new() { randomSeed = 7, fault = "no move is left" });

        Assert.Equal("seed 7 isn't finished: no move is left", new StageBand("any", 0, 100).Miss(results, 26));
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

    private static GameResults Results() =>
        new()
        {
            gameResults =
            [
                .. Needed.Select(static moves => new GameResults.GameResult
                {
                    numberOfMoves = moves,
                    isComplete = true,
                }),
            ],
        };
}
