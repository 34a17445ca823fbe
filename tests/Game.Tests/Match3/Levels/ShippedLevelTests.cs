using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

public class ShippedLevelTests
{
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "levels");

    [Fact]
    public void LevelsReadBackAsTheyAreWritten()
    {
        Assert.All(
            LevelDB.FromFolder(Folder).levels,
            level =>
            {
                string written = LevelWriter.Write(level);
                Assert.Equal(written, LevelWriter.Write(new LevelReader(level.name!, written).Read().Level));
            }
        );
    }

    [Fact]
    public void EveryStageHasItsLevels()
    {
        using var host = new HeadlessHost();
        GameAssets.DefineIn(host.Assets);

        Assert.All(
            Match3StagesDB.instance!.stages,
            stage =>
            {
                Assert.All(stage.allLevelReferences, reference => Assert.NotNull(reference.level));
                Assert.Equal(stage.levelReference.level!.difficulty, stage.difficulty);
            }
        );
    }

    [Fact]
    public void EveryLevelCanBegin() => Assert.Empty(FaultsOfAll(LevelRehearsal.FindFaults));

    [Fact]
    public void NoLevelBreaksItsBoardInPlay() =>
        Assert.Empty(FaultsOfAll(static level => new LevelSoak([level]).Run(games: 1)));

    private static IEnumerable<string> FaultsOfAll<T>(Func<LevelDefinition, IEnumerable<T>> findFaults) =>
        LevelDB
            .FromFolder(Folder)
            .levels.AsParallel()
            .SelectMany(level => findFaults(level).Select(fault => $"{level.name}: {fault}"));
}
