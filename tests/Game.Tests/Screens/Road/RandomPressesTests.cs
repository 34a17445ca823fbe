namespace Corvella.Game.Tests.Screens;

/// <summary>The whole game under presses at random.</summary>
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

    [Fact]
    public void Nor_do_they_while_rooms_and_cars_are_bought_and_finished()
    {
        using RandomPresses player = new(seed: 2, [], stars: 100);
        player.Run(3000);
        Assert.Superset(
            new HashSet<string> { "bought an item", "bought a part", "on WellDone" },
            player.Seen.Keys.ToHashSet()
        );
    }
}
