namespace Corvella.Game.Tests.Screens;

public sealed class RandomPressesTests
{
    /// <summary>The bench's "presses" is the long run of this.</summary>
    [Fact]
    public void Random_presses_never_leave_the_player_stuck_or_poorer_than_was_agreed()
    {
        using RandomPresses player = new(seed: 1, []);
        player.Run(2000);
        Assert.Superset(new HashSet<string> { "won", "lost", "clock back" }, player.Seen.Keys.ToHashSet());
    }
}
