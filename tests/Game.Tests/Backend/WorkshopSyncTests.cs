using Corvella.Game.Tests.Cars;

namespace Corvella.Game.Tests.Backend;

/// <summary>The workshop when the server's saves arrive.</summary>
public sealed class WorkshopSyncTests
{
    [Fact]
    public void A_part_that_is_half_fitted_outlives_the_servers_copy()
    {
        PlayedCloud cloud = new();
        using PlayedWorkshop workshop = new(groups: 1, prepare: cloud.Connect);
        workshop.Buy("wheels");
        workshop.WorkUntil("drag");

        cloud.Arrive(stages: 6, coins: 777);
        workshop.WorkUntil();

        Assert.Equal(("play", 777), (workshop.Await(), workshop.Game.Coins));
        Assert.True(workshop.Piece("wheel_front_left").Object.ActiveInTree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_workshop_shows_the_level_of_the_servers_copy(bool isBehindTasks)
    {
        PlayedCloud cloud = new();
        using PlayedWorkshop workshop = new(prepare: cloud.Connect);
        if (isBehindTasks)
        {
            workshop.Game.Press("Tasks");
        }

        cloud.Arrive(stages: 6, coins: 777);
        if (isBehindTasks)
        {
            workshop.Game.PressBack();
        }

        workshop.WorkUntil();
        Assert.True(workshop.Game.Reads("Level 7"));
    }
}
