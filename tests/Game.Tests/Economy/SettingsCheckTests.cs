using Corvella.Engine;

namespace Corvella.Game.Tests.Economy;

/// <summary>What the build says about prices and gifts that make no sense.</summary>
public sealed class SettingsCheckTests
{
    [Theory]
    [InlineData("LivesPriceConfig", "{\n\"defaultConfig\": { \"pricePerLife\": { \"cost\": -60 } }\n}", 2, "must cost")]
    [InlineData("LivesPriceConfig", "{\n}", 2, "a life's price")]
    [InlineData("BuyMovesPricesConfig", "{ \"offers\": [] }", 1, "at least one offer")]
    [InlineData("BuyMovesPricesConfig", "{ \"offers\": [\n{ \"movesCount\": 5 }\n] }", 2, "must cost")]
    [InlineData(
        "BuyMovesPricesConfig",
        "{ \"offers\": [{ \"powerups\": [\n\n{ \"powerupType\": \"Box\" }\n] }] }",
        3,
        "Box is no powerup"
    )]
    [InlineData("BuyMovesPricesConfig", "{ \"offers\": [{\n\"powerups\": null }] }", 2, "null")]
    [InlineData(
        "LivesPriceConfig",
        "{ \"defaultConfig\": { \"pricePerLife\":\n{ \"currency\": \"vxdollars\" } } }",
        2,
        "earn"
    )]
    [InlineData("EnergyControlConfig", "{ \"totalCoin\": 0 }", 1, "at least one life")]
    [InlineData("GiftsDefinitionDB", "{ \"gifts\": [\n{ \"stagesPassedToGive\": 5 }\n] }", 2, "empty")]
    [InlineData(
        "GiftsDefinitionDB",
        "{ \"gifts\": [{ \"gifts\": { \"gifts\": [\n{ \"giftType\": \"Energy\", \"amount\": 1 }\n] } }] }",
        2,
        "hours"
    )]
    [InlineData("VxMatch3.PowerupsDB", "{ \"powerups\": [\n{ \"buyQuanitty\": 0 }\n] }", 2, "must hold")]
    public void A_senseless_setting_is_told_with_file_line_and_reason(string name, string text, int line, string reason)
    {
        using HeadlessHost host = new();
        using TempFolder folder = new();
        foreach (string shipped in Directory.GetFiles(host.Assets.PathOf("settings")))
        {
            File.Copy(shipped, folder.PathOf(Path.GetFileName(shipped)));
        }

        folder.Write($"{name}.json", text);
        List<string> problems = SettingsCheck.ProblemsIn(folder.Path);

        Assert.Contains($"{name}.json({line}): ", Assert.Single(problems));
        Assert.Contains(reason, problems[0]);
    }
}
