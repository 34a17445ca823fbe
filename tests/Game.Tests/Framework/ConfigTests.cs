using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>The features that the shipped configuration allows, and the addresses that it builds.</summary>
public sealed class ConfigTests
{
    [Fact]
    public void Developer_features_are_on_only_when_asked_for_at_the_start()
    {
        using HeadlessHost host = new();
        ConfigBase.instance.fakePlayerId = true;
        ConfigBase.instance.playerId = "somebody";
        Assert.False(ConfigBase.instance.debug || ConfigBase.instance.isFakePlayerIdOn);

        host.IsForDeveloper = true;
        Assert.True(ConfigBase.instance.debug && ConfigBase.instance.isFakePlayerIdOn);

        ConfigBase.instance.isDebug = false;
        ConfigBase.instance.isDebugOnDevice = true;
        Assert.False(ConfigBase.instance.debug);
    }

    [Theory]
    [InlineData("Mara", "", "form?player_name=Mara&game=g")]
    [InlineData("a&player_id=1", "7", "form?player_name=a%26player_id%3D1&game=g&player_id=7")]
    public void A_players_name_cant_add_parameters_to_the_bug_report_address(string name, string id, string address) =>
        Assert.Equal(address, new ConfigBase { bugReportUrl = "form" }.GetBugReportUrl(name, "g", id));
}
