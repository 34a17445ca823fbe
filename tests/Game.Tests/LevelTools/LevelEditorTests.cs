using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.LevelTools;

/// <summary>How the editor changes a level and its file.</summary>
public sealed class LevelEditorTests : IDisposable
{
    private const string Drawn = """
        level: drawn
        moves: 20
        goal: Chip Red 10
        colors: 4
        buried: 2,6 1x2 Vertical
        tutorial: 2,5 to 3,5

        board:
        ---------
        --..-----
        --.B-----
        --..-----
        --..-----
        ---------
        ---------
        ---------
        ---------
        """;

    private readonly HeadlessHost host = new();
    private readonly LevelDefinition level = new LevelReader("drawn.txt", Drawn).Read().Level;
    private readonly LevelEditorVisualizer editor = new()
    {
        levelDBName = "Drawn",
        container = UiBox.Middle(900, 900),
        innerContainer = UiBox.Middle(0, 0),
    };

    public LevelEditorTests() => host.Assets.Put("Drawn", new LevelDB { levels = [level] });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Growing_a_level_puts_an_empty_rim_around_everything()
    {
        editor.GrowLevel(1);

        Assert.Equal((11, 11), (level.size.width, level.size.height));
        Assert.Equal(ChipType.Bomb, level.GetSlot(new IntVector2(4, 7))!.chipType);
        Assert.Equal(new IntVector2(4, 7), level.GetSlot(new IntVector2(4, 7))!.position);
        Assert.Equal(new IntVector2(3, 7), level.burriedElements.elements[0].position);
        Assert.Equal(new IntVector2(3, 6), level.tutorialMatches[0].slotToSwipe);
    }

    [Fact]
    public void Trimming_a_level_leaves_at_least_three_columns()
    {
        editor.TrimLevel();

        Assert.Equal((3, 4), (level.size.width, level.size.height));
        Assert.Equal(ChipType.Bomb, level.GetSlot(new IntVector2(1, 2))!.chipType);
        Assert.Equal(SlotType.Empty, level.GetSlot(new IntVector2(2, 0))!.slotType);
        Assert.Equal(new IntVector2(0, 2), level.burriedElements.elements[0].position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Random_pieces_have_only_the_levels_colours(bool hasOwnList)
    {
        ItemColor[] colors = [ItemColor.Red, ItemColor.Green, ItemColor.Blue, ItemColor.Yellow];
        if (hasOwnList)
        {
            level.ToggleColor(ItemColor.Red);
            level.ToggleColor(ItemColor.Gray);
            colors[0] = ItemColor.Gray;
        }

        editor.PopulateBoardRandom();

        List<LevelDefinition.SlotDefinition> pieces = level.slots.FindAll(s => s.chipType == ChipType.Chip);
        Assert.Equal(7, pieces.Count);
        Assert.All(pieces, slot => Assert.Contains(slot.itemColor, colors));
    }

    [Fact]
    public void A_point_on_the_line_between_two_cells_belongs_to_the_upper_or_right_cell()
    {
        SceneObject canvas = Ui.Node("Canvas", editor.container, Ui.Node("Inner", editor.innerContainer));

        Assert.Equal(new IntVector2(4, 4), editor.WorldToBoardPosition(canvas.ToWorld(new(-0.5f, -0.5f, 0))));
        Assert.False(editor.IsWorldToPositionOnBoard(canvas.ToWorld(new(4.5f, 0, 0))));
        Assert.Equal(new IntVector2(8, 0), editor.WorldToBoardPositionClamped(canvas.ToWorld(new(4.5f, -20, 0))));
    }

    [Fact]
    public void Saving_a_level_keeps_its_previous_file_and_skips_faulty_levels()
    {
        using TempFolder directory = new();
        directory.Write("01-drawn.txt", Drawn);
        directory.Write("02-broken.txt", "board");
        directory.Write("03-copied.txt", Drawn);
        LevelFolder folder = new(directory.Path);

        folder.files[0].Level!.goals.movesCount = 30;
        folder.files.ForEach(folder.Save);

        Assert.Equal(30, new LevelFolder(directory.Path).levels.Get("drawn")!.goals.movesCount);
        Assert.Equal(Drawn, File.ReadAllText(directory.PathOf("01-drawn.txt.before")));
        Assert.Equal("board", File.ReadAllText(directory.PathOf("02-broken.txt")));
        Assert.StartsWith("02-broken.txt(1): 'board' is neither", folder.files[1].Fault);
        Assert.Equal(Drawn, File.ReadAllText(directory.PathOf("03-copied.txt")));
        Assert.Contains("01-drawn.txt has the name 'drawn' already", folder.files[2].Fault);
    }

    [Fact]
    public void A_level_that_would_be_unreadable_never_replaces_its_file()
    {
        using TempFolder directory = new();
        directory.Write("01-drawn.txt", Drawn);
        LevelFolder folder = new(directory.Path);
        folder.files[0].Level!.name = "two\nlines";

        Assert.Throws<LevelFormatException>(() => folder.Save(folder.files[0]));
        Assert.Equal(Drawn, File.ReadAllText(directory.PathOf("01-drawn.txt")));
    }

    [Fact]
    public void The_editor_opens_the_source_levels_if_there_are_sources_and_else_the_installed_levels()
    {
        using TempFolder root = new();
        string built = root.PathOf("src", "Game", "bin", "assets", "levels");
        Assert.Equal(built, LevelEditorScene.SourceOf(built));

        root.Write("Corvella.slnx", "");
        Assert.Equal(root.PathOf("assets", "levels"), LevelEditorScene.SourceOf(built));
    }

    [Fact]
    public void Trimming_drops_elements_in_the_rim_and_leaves_a_level_without_cells_alone()
    {
        level.monsterElements.elements.Add(new() { position = new IntVector2(0, 1), size = new IntVector2(2, 2) });
        editor.GrowLevel(1);
        editor.TrimLevel();
        Assert.Equal((0, 1), (level.monsterElements.elements.Count, level.burriedElements.elements.Count));

        level.generatorSetups.Add(new GeneratorSetup());
        editor.ClearLevel();
        editor.TrimLevel();
        Assert.Equal((4, 0), (level.size.height, level.generatorSetups.Count));
    }

    [Fact]
    public void A_reopened_editor_saves_new_changes_with_the_files_comments_and_without_empty_drops()
    {
        GameAssets.DefineIn(host.Assets);
        using TempFolder directory = new();
        directory.Write("01-drawn.txt", "# an idea\n" + Drawn);

        // Opens the editor a first time.
        _ = LevelEditorScreen.Create(new LevelFolder(directory.Path)).GetInChildren<LevelEditorVisualizer>()!.level;
        LevelFolder folder = new(directory.Path);
        LevelDefinition painted = LevelEditorScreen.Create(folder).GetInChildren<LevelEditorVisualizer>()!.level!;
        painted.GetSlot(new IntVector2(2, 4))!.boxLevel = 1;
        painted.generatorSetups.Add(new GeneratorSetup { position = new IntVector2(2, 7) });
        folder.Save(folder.files[0]);

        Assert.Single(new LevelFolder(directory.Path).levels.levels[0].slots, static cell => cell.hasBox);
        Assert.StartsWith("# an idea", File.ReadAllText(directory.PathOf("01-drawn.txt")));
    }

    [Theory]
    [InlineData("F", "flower-pot-1")]
    [InlineData("K", "magic-hat")]
    [InlineData("X", "magic-hat-bomb")]
    [InlineData("Y", "magic-hat-missile")]
    [InlineData("Z", "magic-hat-rocket")]
    [InlineData("r\n\nchain:\n2", "chain-2")]
    [InlineData("r\n\nbasket:\n3", "basket-3")]
    [InlineData("r\n\nslate:\n3", "slate-3")]
    [InlineData("C\n\nitem-level:\n2", "wrap-2")]
    public void A_cell_in_the_editor_shows_its_piece_or_cover_with_all_layers(string cell, string picture)
    {
        GameAssets.DefineIn(host.Assets);
        LevelDefinition one = TestLevels.Read($"level: one\nmoves: 1\ngoal: Chip Red 1\n\nboard:\n{cell}");
        SceneObject shown = LevelEditorSlot.Create();
        shown.Get<LevelEditorSlot>()!.Init(one, one.slots[0]);

        List<Image> images = shown.GetAllInChildren<Image>(includeInactive: true);
        Assert.Contains(images, image => image.Sprite?.Name == $"board/{picture}");
    }

    [Theory]
    [InlineData(7, true)]
    [InlineData(0, false)]
    public void The_level_editor_plays_every_test_game_with_the_same_seed_if_one_is_set(int seed, bool hasOneSeed)
    {
        LevelDefinition easy = TestLevels.Plain().WithGoal(ChipType.Chip, ItemColor.Red, 3);
        LevelEditorVisualizer tested = new()
        {
            ownLevels = new LevelDB { levels = [easy] },
            container = editor.container,
            innerContainer = editor.innerContainer,
            setRandomSeed = seed != 0,
            randomSeed = seed,
            repeatTimes = 3,
        };
        tested.PlayMultipleTests();
        while (tested.test.lastResult is null)
        {
            Thread.Sleep(10);
            tested.test.Update();
        }

        Assert.Equal(
            hasOneSeed,
            tested.test.lastResult.gameResults.DistinctBy(static game => game.randomSeed).Count() == 1
        );
    }
}
