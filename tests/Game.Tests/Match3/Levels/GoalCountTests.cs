using VxMatch3;

namespace Corvella.Game.Tests.Match3.Levels;

/// <summary>How many items a goal with "all" wants.</summary>
public class GoalCountTests : StageFixture
{
    /// <summary>
    /// Rocks and boxes count their layers, and a net counts as a box. Grass counts its cells; a single layer is grass
    /// only above something buried. Carpet counts the cells that it can still cover.
    /// </summary>
    [Theory]
    [InlineData("RockBlocker", "WWR.", "item-level:\n....\n1...", 4)]
    [InlineData("PickupGrass", "....", "buried: 0,0 1x1 Vertical\nslate:\n....\n1123", 3)]
    [InlineData("Carpet", "KF..", "carpet:\nx...\n....\n\nbelt:\n....\n..>>", 3)]
    [InlineData("Carpet", "....", "", 0)]
    [InlineData("Box", "....", "box:\n....\n13..\n\nnet:\n....\n...1", 5)]
    public void The_count_of_a_goal_shown_before_a_level_is_the_count_on_its_board(
        string goal,
        string lowerRow,
        string pictures,
        int count
    )
    {
        LevelDefinition level = TestLevels.Read(
            $"level: l\nmoves: 9\ngoal: {goal} all\ngoal: Chip Red 99\nboard:\n...B\n{lowerRow}\n\n{pictures}"
        );
        Start(level);

        Assert.Equal(count, level.CountPresent(level.goals.goals[0]));
        Assert.Equal(count, game.goals.goals[0].RemainingCount);
    }

    [Fact]
    public void Cells_that_are_missing_in_a_level_are_holes()
    {
        LevelDefinition level = TestLevels.Plain().WithGoal(ChipType.Chip, ItemColor.Red, 99);
        level.size.height++;
        Start(level);

        Assert.Equal(81, board.sortedSlotsUpdateList.Count);
    }
}
