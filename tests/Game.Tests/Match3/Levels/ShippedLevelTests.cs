using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

public class ShippedLevelTests
{
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "levels");

    /// <summary>Else a level saved by the editor would change in lines that nobody touched.</summary>
    [Fact]
    public void Every_file_stands_as_it_is_written() =>
        Assert.All(
            Directory.GetFiles(Folder, "*.txt"),
            file => Assert.Equal(File.ReadAllText(file), LevelWriter.Write(LevelFile.Read(file).Level))
        );

    [Fact]
    public void Every_stage_has_its_levels()
    {
        using HeadlessHost host = new();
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
    public void Tack_introduces_every_lesson()
    {
        using HeadlessHost host = new();
        GameAssets.DefineIn(host.Assets);

        Assert.All(
            Match3StagesDB.instance!.stages.Where(static s => s.levelReference.level!.tutorialMatches.Count > 0),
            static lesson => Assert.Single(lesson.startMessages)
        );
    }

    [Fact]
    public void Every_level_can_begin() => Assert.Empty(FaultsOfAll(LevelRehearsal.FindFaults));

    [Fact]
    public void No_level_breaks_its_board_in_play() =>
        Assert.Empty(FaultsOfAll(static level => new LevelSoak([level]).Run(games: 1)));

    private static IEnumerable<string> FaultsOfAll<T>(Func<LevelDefinition, IEnumerable<T>> findFaults) =>
        LevelDB
            .FromFolder(Folder)
            .levels.AsParallel()
            .SelectMany(level => findFaults(level).Select(fault => $"{level.name}: {fault}"));
}
