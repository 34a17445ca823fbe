using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>Plays a few games with <see cref="RudePlayer"/>. The bench command "rude" plays hundreds.</summary>
public class RudePlayTests
{
    [Fact]
    public void Swipes_and_interruptions_at_any_moment_break_neither_a_board_nor_its_views()
    {
        using RudePlayer player = new();
        LevelDefinition level = TestLevels.Plain(7, 7).WithGoal(ChipType.Chip, ItemColor.Red, 999);
        Assert.Empty(Enumerable.Range(1, 3).SelectMany(seed => player.Play(level, seed, gestures: 40)));
        Assert.True(player.Moves > 10);
    }
}
