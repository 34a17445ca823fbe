using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Controller;

/// <summary>The settings of the board, shipped and faulty ones.</summary>
public sealed class SettingsTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_shipped_board_settings_are_read_without_warnings()
    {
        _ = Match3Settings.instance;
        Assert.DoesNotContain(host.Log.Recent, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Board_settings_without_speed_are_refused()
    {
        host.Assets.Put("VxMatch3.Match3Settings", new Match3Settings());
        Assert.True(Match3Settings.instance.gravitySettings.maxVelocity > 0);
        Assert.True(Match3Settings.instance.gravitySettings.minVelocityRange.min > 0);
        Assert.Contains(host.Log.Recent, entry => entry.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData(BoosterType.BombBooster, ChipType.Bomb, ProtoModels.BoosterType.BombBooster)]
    [InlineData(BoosterType.DiscoBooster, ChipType.DiscoBall, ProtoModels.BoosterType.DiscoBooster)]
    [InlineData(
        BoosterType.VerticalRocketBooster,
        ChipType.VerticalRocket,
        ProtoModels.BoosterType.VericalRocketBooster
    )]
    [InlineData(BoosterType.SeekingMissle, ChipType.SeekingMissle, ProtoModels.BoosterType.VericalRocketBooster)]
    [InlineData((BoosterType)9, ChipType.VerticalRocket, ProtoModels.BoosterType.VericalRocketBooster)]
    public void Each_booster_has_its_piece_and_its_number_in_saves(
        BoosterType booster,
        ChipType piece,
        ProtoModels.BoosterType stored
    )
    {
        Assert.Equal(piece, BoosterConfig.BoosterToChipType(booster));
        Assert.Equal(stored, BoosterConfig.BoosterToProtoType(booster));
    }

    [Theory]
    [InlineData("""{ "magicHatSettingsBomb": { "delayUp": 0 } }""", "delayUp")]
    [InlineData("""{ "pipeSettings": { "minVelocity": 5 } }""", "maxVelocity")]
    public void Board_settings_that_would_stop_the_game_are_refused_by_name(string text, string name)
    {
        using TempFolder folder = new();
        string file = folder.Write("settings.json", text);
        Exception refusal = Assert.Throws<InvalidDataException>(() =>
            new DataReader(host.Assets).Read<Match3Settings>(file)
        );
        Assert.Contains(name, refusal.Message);
    }
}
