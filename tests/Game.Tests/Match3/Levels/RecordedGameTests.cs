using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>
/// Replays one won game of each stage, move by move. After an intended change of rules, times or levels, record the
/// games again:
/// dotnet run --project src/Game -c Release -- levels record assets/levels tests/Game.Tests/Match3/Levels/RecordedGames.txt
/// </summary>
public class RecordedGameTests
{
    private static string File => Path.Combine(AppContext.BaseDirectory, "Match3", "Levels", "RecordedGames.txt");

    [Fact]
    public void Every_stage_plays_as_recorded()
    {
        using HeadlessHost host = new();
        GameAssets.DefineIn(host.Assets);
        Dictionary<string, List<LevelDefinition>> stages = Match3StagesDB.instance!.stages.ToDictionary(
            static stage => stage.levelReference.levelName,
            static stage => stage.allLevelReferences.ConvertAll(static reference => reference.level!)
        );
        RecordedGame[] games = [.. System.IO.File.ReadLines(File).Select(RecordedGame.Parse)];

        Assert.Equal(stages.Keys, games.Select(static game => game.Stage));
        Assert.Equal(
            games.Select(static game => $"{game.Stage} {game.Score}"),
            games.AsParallel().AsOrdered().Select(game => $"{game.Stage} {Replay(game, stages[game.Stage])}")
        );
    }

    private static int? Replay(RecordedGame game, List<LevelDefinition> boards)
    {
        using HeadlessHost host = new();

        // Whether the player is at the window must not change the game.
        host.SetAttended(game.Seed % 2 == 0);
        return game.Replay(boards);
    }
}
