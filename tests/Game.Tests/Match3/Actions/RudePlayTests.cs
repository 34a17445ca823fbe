using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>A few games; the bench command "rude" plays hundreds.</summary>
public class RudePlayTests
{
    [Fact]
    public void No_finger_breaks_a_board_or_its_views()
    {
        using RudePlayer player = new();
        LevelDefinition level = TestLevels.Plain(7, 7).WithGoal(ChipType.Chip, ItemColor.Red, 999);
        Assert.Empty(Enumerable.Range(1, 3).SelectMany(seed => player.Play(level, seed, gestures: 40)));
        Assert.True(player.Moves > 10);
    }
}
