using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

public class ShippedLevelTests
{
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "levels");

    /// <summary>Else a level saved by the editor would change in lines that nobody touched.</summary>
    [Fact]
    public void EveryFileStandsAsItIsWritten() =>
        Assert.All(
            Directory.GetFiles(Folder, "*.txt"),
            file => Assert.Equal(File.ReadAllText(file), LevelWriter.Write(LevelFile.Read(file).Level))
        );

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
