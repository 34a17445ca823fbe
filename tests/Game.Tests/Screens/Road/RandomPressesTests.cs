namespace Corvella.Game.Tests.Screens;

/// <summary>The whole game under presses at random.</summary>
public sealed class RandomPressesTests
{
    /// <summary>The bench's "presses" is a longer run of the same kind.</summary>
    [Fact]
    public void Random_presses_never_leave_the_player_stuck_or_spend_anything_unasked()
    {
        using RandomPresses player = new(seed: 1, []);
        player.Run(2000);
        Assert.Superset(new HashSet<string> { "won", "lost", "clock back" }, player.Seen.Keys.ToHashSet());
    }

    [Fact]
    public void Random_presses_that_furnish_rooms_and_build_cars_never_leave_the_player_stuck()
    {
        using RandomPresses player = new(seed: 2, [], stars: 100);
        player.Run(3000);
        Assert.Superset(
            new HashSet<string> { "bought an item", "bought a part", "on WellDone" },
            player.Seen.Keys.ToHashSet()
        );
    }
}
