using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>The levels and stages that come with the game.</summary>
public class ShippedLevelTests
{
    public static string Folder => Path.Combine(AppContext.BaseDirectory, "assets", "levels");

    /// <summary>Else a level saved by the editor, which gathers comments at the top, would change in lines that nobody touched.</summary>
    [Fact]
    public void Every_file_stands_as_it_is_written() =>
        Assert.All(
            Directory.GetFiles(Folder, "*.txt"),
            static file =>
                Assert.Equal(
                    string.Concat(File.ReadLines(file).SkipWhile(IsComment).Select(static line => line + "\n")),
                    LevelWriter.Write(LevelFile.Read(file).Level)
                )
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
    public void Something_new_comes_every_third_or_fourth_stage()
    {
        // The first stage only shows how a piece is moved.
        int[] lessons =
        [
            .. StageFiles
                .ReadAll(Folder)
                .Index()
                .Where(static stage => stage.Index > 0 && stage.Item.Boards[0].tutorialMatches.Count > 0)
                .Select(static stage => stage.Index),
        ];

        Assert.All(lessons.Zip(lessons[1..]), static pair => Assert.InRange(pair.Second - pair.First, 3, 4));
    }

    /// <summary>The level commands go by the numbers of the files, the game by the list.</summary>
    [Fact]
    public void The_files_are_numbered_as_the_stages_are_listed()
    {
        using HeadlessHost host = new();
        GameAssets.DefineIn(host.Assets);

        Assert.Equal(
            Match3StagesDB.instance!.stages.Select(
                static (stage, index) => $"{index + 1:000} {stage.levelReference.levelName}"
            ),
            StageFiles.ReadAll(Folder).Select(static stage => $"{stage.Name[..3]} {stage.Boards[0].name}")
        );
    }

    [Fact]
    public void The_build_refuses_no_level() => Assert.Empty(FaultsOfAll(LevelFolderCheck.FindFaults));

    [Fact]
    public void No_level_breaks_its_board_in_play() =>
        Assert.Empty(FaultsOfAll(static level => new LevelSoak([level]).Run(games: 1)));

    private static bool IsComment(string line) => line.StartsWith('#');

    private static IEnumerable<string> FaultsOfAll<T>(Func<LevelDefinition, IEnumerable<T>> findFaults) =>
        LevelDB
            .FromFolder(Folder)
            .levels.AsParallel()
            .SelectMany(level => findFaults(level).Select(fault => $"{level.name}: {fault}"));
}
