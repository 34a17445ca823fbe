using Corvella.Economy;
using Corvella.Engine;

namespace Corvella.Game.Tests.Shop;

/// <summary>When the game requests an advertising banner.</summary>
public sealed class AdSettingTests
{
    [Theory]
    [InlineData(false, "initialize")]
    [InlineData(true, "initialize, banner, load")]
    public void An_advertising_banner_is_requested_only_if_it_is_switched_on_and_a_new_one_ends_the_old(
        bool useBanner,
        string atStart
    )
    {
        using HeadlessHost host = new(seed: 1);
        Network network = new();
        host.Scenes.Persistent.Add(
            new SceneObject("Ads") { Components = [new AdSetting { network = network, UseBanner = useBanner }] }
        );

        host.Step();
        Assert.Equal(atStart, string.Join(", ", network.Asked));

        AdSetting.instance!.RequestBannerAd();
        AdSetting.instance.RequestBannerAd();
        Assert.Equal(["destroy", "banner", "load"], network.Asked[^3..]);
    }

#pragma warning disable CS0067 // No ad ever comes.
    /// <summary>Records the calls that it gets.</summary>
    private sealed class Network : IAdNetwork, IAd
    {
        public event Action? Loaded,
            Clicked,
            ImpressionRecorded,
            FullScreenContentOpened,
            FullScreenContentClosed;
        public event Action<string>? LoadFailed,
            FullScreenContentFailed;
        public event Action<long, string>? Paid;

        public List<string> Asked { get; } = [];

        public void Initialize() => Asked.Add("initialize");

        public IAd CreateBanner(string adUnitId)
        {
            Asked.Add("banner");
            return this;
        }

        public void Load() => Asked.Add("load");

        public void Destroy() => Asked.Add("destroy");
    }
}
