using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>What a level calculates from its cells: counts, portals and belts.</summary>
public class LevelDefinitionTests
{
    [Fact]
    public void Missing_cells_of_a_level_are_added()
    {
        LevelDefinition level = new() { slots = [new(), new(), new(), new()] };
        level.size.width = 3;
        level.size.height = 2;
        Assert.Null(level.GetSlot(new IntVector2(2, 1)));

        level.EnsureSizeAndInit();

        Assert.Equal(["(0,0)", "(1,0)", "(2,0)", "(0,1)", "(1,1)", "(2,1)"], level.slots.Select(s => $"{s.position}"));
        Assert.Null(level.GetSlot(new IntVector2(3, 0)));
    }

    /// <summary>A horizontal element lies on its side: 3x1 is one cell wide and three high.</summary>
    [Fact]
    public void Buried_elements_are_split_into_single_cells()
    {
        LevelDefinition level = Read("buried: 2,5 3x1 Horizontal\nburied: 0,1 1x2 Vertical\n\nboard:\n...");

        level.ExchangeBurriedElementsForSmallOnes();

        Assert.Equal(
            ["(2,3)", "(2,4)", "(2,5)", "(0,0)", "(0,1)"],
            level.burriedElements.elements.Select(e => $"{e.position}")
        );
        Assert.All(level.burriedElements.elements, e => Assert.Equal(e.position, e.oppositeCornerPosition));
    }

    /// <summary>A level file may contain a size of 0, which puts the opposite corner on the other side.</summary>
    [Theory]
    [InlineData("2x1 Vertical")]
    [InlineData("2x1 Horizontal")]
    [InlineData("0x0 Vertical")]
    public void The_cells_of_a_buried_element_are_those_that_contain_it(string size)
    {
        LevelDefinition.BurriedElement element = Read($"buried: 2,4 {size}\n\nboard:\n...").burriedElements.elements[0];
        IEnumerable<IntVector2> positions =
            from x in Enumerable.Range(0, 6)
            from y in Enumerable.Range(0, 6)
            select new IntVector2(x, y);

        Assert.Equal(positions.Where(element.ContainsPosition), element.Cells());
    }

    [Fact]
    public void A_level_counts_its_bunnies_its_gingerbread_men_and_its_cells_without_carpet()
    {
        LevelDefinition level = Read("falling: 1 1\nfalling: 1 1\n\nboard:\n.G\nUU\n\ncarpet:\nx.\n..");

        Assert.Equal(
            (2, 3, 3),
            (
                level.CountChips(ChipType.BunnyChip),
                level.CountChips(ChipType.Carpet),
                level.CountChips(ChipType.FallingGingerbreadMan)
            )
        );
    }

    [Fact]
    public void The_two_ends_of_a_portal_are_joined_in_any_order()
    {
        LevelDefinition level = Read("board:\n....\n\nportal-out:\n0..1\n\nportal-in:\n.03.");

        List<LevelDefinition.Portal> portals = level.GetAllPortals();

        Assert.Equal(4, level.portalIndexCount);
        LevelDefinition.Portal portal = Assert.Single(portals, p => p.isValid);
        Assert.Equal((1, 0), (portal.entranceSlot!.position.x, portal.exitSlot!.position.x));
        Assert.Equal(3, portals.Count);
    }

    [Theory]
    [InlineData("belt:\n.....\n.>>>.\n.....", 1, false, 3)]
    [InlineData("belt:\n.>>v.\n.^.v.\n.^<<.", 1, true, 8)]
    [InlineData("belt:\n>v.>>\n.v...\n.>>..", 2, false, 5)]
    public void Conveyor_belts_follow_their_arrows(string belt, int count, bool isLoop, int cellsOfLongest)
    {
        using Engine.HeadlessHost host = new();
        LevelDefinition level = Read($"board:\n.....\n.....\n.....\n\n{belt}");

        LevelDefinition.ConveyorBelts belts = level.GetConveyorBelts();

        Assert.Equal(count, belts.conveyorBeltList.Count);
        LevelDefinition.ConveyorBelt longest = belts.conveyorBeltList.MaxBy(Cells)!;
        Assert.Equal((isLoop, cellsOfLongest), (longest.isLoop, Cells(longest)));

        static int Cells(LevelDefinition.ConveyorBelt belt) => belt.segmentList.Sum(s => s.slotList.Count);
    }

    [Fact]
    public void A_second_belt_that_runs_into_another_is_left_out()
    {
        using Engine.HeadlessHost host = new();
        LevelDefinition level = Read("board:\n...\n...\n\nbelt:\n>v<\n.v.");

        Assert.Single(level.GetConveyorBelts().conveyorBeltList);
    }

    [Fact]
    public void The_clone_of_a_level_shares_nothing_with_it_and_drops_the_editors_notes()
    {
        LevelDefinition level = Read("level: a\nnotes: mine\nversion: 7\ngoal: Box all\n\nboard:\n..");

        LevelDefinition clone = level.Clone();
        clone.slots[0].wallSettings.up = true;
        clone.goals.goals[0].collectCount = 5;

        Assert.False(level.slots[0].wallSettings.up);
        Assert.True(level.goals.goals[0].isCollectAllPresentAtStart);
        Assert.Equal(("a", null, 0L), (clone.name, clone.notes, clone.versionIndex));
    }

    private static LevelDefinition Read(string text) => new LevelReader("level.txt", text).Read().Level;
}
