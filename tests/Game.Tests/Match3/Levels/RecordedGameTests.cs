using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>
/// One won game of each stage, played again move by move. After a wanted change of rules, times or levels, write them anew:
/// dotnet run --project src/Game -c Release -- levels record assets/levels tests/Game.Tests/Match3/Levels/RecordedGames.txt
/// </summary>
public class RecordedGameTests
{
    private static string File => Path.Combine(AppContext.BaseDirectory, "Match3", "Levels", "RecordedGames.txt");

    [Fact]
    public void EveryStagePlaysAsRecorded()
    {
        using var host = new HeadlessHost();
        GameAssets.DefineIn(host.Assets);
        RecordedGame[] games = [.. System.IO.File.ReadLines(File).Select(RecordedGame.Parse)];

        Assert.All(
            Match3StagesDB.instance!.stages,
            stage =>
            {
                RecordedGame game = games.Single(game => game.Stage == stage.levelReference.levelName);
                List<LevelDefinition> boards = stage.allLevelReferences.ConvertAll(reference => reference.level!);
                Assert.Equal(game.Score, game.Replay(boards));
            }
        );
    }
}
