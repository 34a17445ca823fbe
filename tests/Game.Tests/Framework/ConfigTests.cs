using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>What the shipped configuration opens, and what it puts into addresses.</summary>
public sealed class ConfigTests
{
    [Fact]
    public void The_shipped_game_opens_the_developers_side_only_when_asked_at_the_start()
    {
        using HeadlessHost host = new();
        (ConfigBase.instance.fakePlayerId, ConfigBase.instance.playerId) = (true, "somebody");
        Assert.False(ConfigBase.instance.debug || ConfigBase.instance.isFakePlayerIdOn);

        host.IsForDeveloper = true;
        Assert.True(ConfigBase.instance.debug && ConfigBase.instance.isFakePlayerIdOn);

        (ConfigBase.instance.isDebug, ConfigBase.instance.isDebugOnDevice) = (false, true);
        Assert.False(ConfigBase.instance.debug);
    }

    [Theory]
    [InlineData("Mara", "", "form?player_name=Mara&game=g")]
    [InlineData("a&player_id=1", "7", "form?player_name=a%26player_id%3D1&game=g&player_id=7")]
    public void A_players_name_adds_nothing_to_a_reports_address(string name, string id, string address) =>
        Assert.Equal(address, new ConfigBase { bugReportUrl = "form" }.GetBugReportUrl(name, "g", id));
}
