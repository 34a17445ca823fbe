using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Editor;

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
    public void Growing_puts_an_empty_rim_around_everything()
    {
        editor.GrowLevel(1);

        Assert.Equal((11, 11), (level.size.width, level.size.height));
        Assert.Equal(ChipType.Bomb, level.GetSlot(new IntVector2(4, 7))!.chipType);
        Assert.Equal(new IntVector2(4, 7), level.GetSlot(new IntVector2(4, 7))!.position);
        Assert.Equal(new IntVector2(3, 7), level.burriedElements.elements[0].position);
        Assert.Equal(new IntVector2(3, 6), level.tutorialMatches[0].slotToSwipe);
    }

    [Fact]
    public void Trimming_leaves_no_less_than_three_columns()
    {
        editor.TrimLevel();

        Assert.Equal((3, 4), (level.size.width, level.size.height));
        Assert.Equal(ChipType.Bomb, level.GetSlot(new IntVector2(1, 2))!.chipType);
        Assert.Equal(SlotType.Empty, level.GetSlot(new IntVector2(2, 0))!.slotType);
        Assert.Equal(new IntVector2(0, 2), level.burriedElements.elements[0].position);
    }

    [Fact]
    public void Colouring_uses_only_the_levels_colours()
    {
        editor.PopulateBoardRandom();

        List<LevelDefinition.SlotDefinition> pieces = level.slots.FindAll(s => s.chipType == ChipType.Chip);
        Assert.Equal(7, pieces.Count);
        Assert.All(pieces, slot => Assert.InRange(slot.itemColor, ItemColor.Red, ItemColor.Yellow));
    }

    [Fact]
    public void A_point_on_the_line_between_two_cells_belongs_to_the_upper_or_right_one()
    {
        SceneObject canvas = Ui.Node("Canvas", editor.container, Ui.Node("Inner", editor.innerContainer));

        Assert.Equal(new IntVector2(4, 4), editor.WorldToBoardPosition(canvas.ToWorld(new(-0.5f, -0.5f, 0))));
        Assert.False(editor.IsWorldToPositionOnBoard(canvas.ToWorld(new(4.5f, 0, 0))));
    }

    [Fact]
    public void A_save_keeps_the_level_before_it()
    {
        string path = Directory.CreateTempSubdirectory("levels-").FullName;
        File.WriteAllText(Path.Combine(path, "01-drawn.txt"), Drawn);
        File.WriteAllText(Path.Combine(path, "02-broken.txt"), "board");
        File.WriteAllText(Path.Combine(path, "03-copied.txt"), Drawn);
        LevelFolder folder = new(path);

        folder.files[0].Level!.goals.movesCount = 30;
        folder.files.ForEach(folder.Save);

        Assert.Equal(30, new LevelFolder(path).levels.Get("drawn")!.goals.movesCount);
        Assert.Equal(Drawn, File.ReadAllText(Path.Combine(path, "01-drawn.txt.before")));
        Assert.Equal("board", File.ReadAllText(Path.Combine(path, "02-broken.txt")));
        Assert.Contains("02-broken.txt(1)", folder.files[1].Fault);
        Assert.Equal(Drawn, File.ReadAllText(Path.Combine(path, "03-copied.txt")));
        Assert.Contains("01-drawn.txt has the name 'drawn' already", folder.files[2].Fault);
        Directory.Delete(path, recursive: true);
    }
}
