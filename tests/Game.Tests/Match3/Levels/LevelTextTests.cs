using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>Levels as text, read and written.</summary>
public class LevelTextTests
{
    /// <summary>Uses most settings and many pictures of the format.</summary>
    private const string FullLevel = """
        level: full
        next: later
        description: Everything at once
        difficulty: Hard
        moves: 25
        goal: Chip Red 20
        goal: Box all
        colors: 5
        piece: Chip Red 10
        piece: Chip Blue 2.5
        table: 30 ice 1 Chip Red 1 Bomb Unknown 0.5
        drops: 0,3 rgb
        hint: PreferBombs AllowToThink
        boosters: no
        prevent-matches: yes chance 25
        tutorial: 1,1 to 1,2 matching 0,2 2,2
        tutorial: off 2,1 to 3,1
        buried: 0,3 2x1 Horizontal
        monster: 2,3 2x2 Red 12
        falling: 5 3
        generator: a bunnies falling 2 tag 1 table 0

        board:
        r.BU-
        _?MGF
        DHVSK
        .QREW

        generator:
        xa...
        .....
        ....x
        .....

        color:
        ....-
        ....g
        .....
        .b...

        item-level:
        ...2-
        .....
        .....
        ..1..

        box:
        11..-
        .....
        ..3..
        .....

        wall:
        7.+.-
        .....
        .=...
        ....v

        gravity:
        o<+3-
        .....
        .....
        .....

        belt:
        ....-
        .....
        .....
        >>^vo

        portal-in:
        ....-
        ..0..
        .....
        .....

        portal-out:
        ....-
        .....
        .....
        ...0.

        """;

    [Fact]
    public void A_written_level_reads_back_the_same()
    {
        LevelDefinition level = Read(FullLevel);

        string written = LevelWriter.Write(level);

        Assert.Equal(FullLevel.ReplaceLineEndings("\n").TrimEnd(), written.TrimEnd());
        Assert.Equal(written, LevelWriter.Write(Read(written)));
    }

    [Fact]
    public void The_copy_of_a_level_that_is_played_lacks_only_its_description() =>
        Assert.Equal(
            LevelWriter.Write(Read(FullLevel.Replace("description: Everything at once", ""))),
            LevelWriter.Write(Read(FullLevel).Clone())
        );

    [Fact]
    public void The_pictures_and_settings_of_a_level_file_reach_their_cells()
    {
        LevelDefinition level = Read(FullLevel);

        Assert.Equal((5, 4), (level.size.width, level.size.height));
        Assert.Equal(SlotType.Empty, level.GetSlot(new IntVector2(4, 3))!.slotType);
        LevelDefinition.SlotDefinition topLeft = level.GetSlot(new IntVector2(0, 3))!;
        Assert.Equal((ChipType.Chip, ItemColor.Red, 1), (topLeft.chipType, topLeft.itemColor, topLeft.boxLevel));
        Assert.True(topLeft.wallSettings is { up: true, left: true, down: false, right: false });
        Assert.True(topLeft.gravitySettings.noGravity);
        Assert.Equal(IntVector2.right, level.GetSlot(IntVector2.zero)!.conveyorDirection);
        Assert.Equal(0, level.GetSlot(new IntVector2(1, 3))!.generatorSettings.slotGeneratorSetupIndex);
        Assert.Equal(new IntVector2(0, 2), level.burriedElements.elements[0].oppositeCornerPosition);
    }

    [Fact]
    public void Pieces_enter_at_the_top_of_every_column_by_default()
    {
        LevelDefinition level = Read("moves: 5\n\nboard:\n-..\n...");

        Assert.Equal(
            [new IntVector2(0, 0), new IntVector2(1, 1), new IntVector2(2, 1)],
            level.slots.Where(s => s.generatorSettings.isGeneratorOn).Select(s => s.position)
        );
    }

    [Theory]
    [InlineData("moves: many\n\nboard:\n..", 1, "'many' is not a whole number")]
    [InlineData("moves: 5 6\n\nboard:\n..", 1, "'moves' has more values than it takes")]
    [InlineData("# note\nspeed: 5", 2, "there is no setting 'speed'")]
    [InlineData("moves: 5\ngoal: Box all\ngoal: Carpet all\nmoves: 6", 4, "the level says 'moves' twice")]
    [InlineData("level: my first level", 1, "a level's name is one word, like 'my-first-level'")]
    [InlineData("drops: 3,6", 1, "a value is missing")]
    [InlineData("goal: Chip Red", 1, "a goal ends with how many are wanted, as in 'Chip Red 20' or 'Box all'")]
    [InlineData(
        "goal: Grass all",
        1,
        "'Grass' isn't known here, only Chip, Box, Chain, BunnyChip, CookiePickup, FallingGingerbreadMan, PickupGrass, "
            + "BurriedElement, Carpet, GrowingElementPiece, RockBlocker, MonsterBlocker"
    )]
    [InlineData("difficulty: 1", 1, "'1' isn't known here, only Normal, Hard, Nightmare")]
    [InlineData(
        "table: 9 SeekingMissle Unknown 1",
        1,
        "'SeekingMissle' isn't known here, only Chip, MonsterChip, BunnyChip, Bomb, HorizontalRocket, VerticalRocket, DiscoBall"
    )]
    [InlineData("board:\n...\n..", 3, "the row has 2 cells, not 3")]
    [InlineData("board:\n..\n.~", 3, "'~' in column 1 has no meaning in this picture")]
    [InlineData("board:\n..\n\nbox:\n34", 5, "'4' in column 1 has no meaning in this picture")]
    [InlineData("board:\n..\n\nbox:\n..\n..", 6, "the picture 'box' has 2 rows, not 1")]
    [InlineData("board:\n..\n\nboxes:\n..", 5, "there is no picture 'boxes'")]
    [InlineData("moves: 5", 1, "the level has no board")]
    public void A_broken_level_file_is_refused_with_line_and_reason(string text, int line, string reason)
    {
        LevelFormatException fault = Assert.Throws<LevelFormatException>(() => Read(text));

        Assert.Equal((line, reason), (fault.Line, fault.Reason));
        Assert.StartsWith($"level.txt({line}): error LEVEL: ", fault.Message);
    }

    private static LevelDefinition Read(string text) => new LevelReader("level.txt", text).Read().Level;
}
