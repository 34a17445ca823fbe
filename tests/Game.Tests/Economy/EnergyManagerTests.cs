using Corvella.Economy;
using Corvella.Engine;
using Corvella.Persistence;

namespace Corvella.Game.Tests.Economy;

public sealed class EnergyManagerTests : IDisposable
{
    private readonly SetClock clock = new();
    private readonly HeadlessHost host;

    public EnergyManagerTests() => host = new HeadlessHost(wallClock: clock);

    private static EnergyManager Energy => EnergyManager.instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_new_player_has_all_lives() => Assert.Equal((5, true), (Energy.ownedPlayCoins, Energy.isFullLives));

    [Theory]
    [InlineData(45, 0, 4, 150)]
    [InlineData(45, 150, 5, 0)]
    [InlineData(45, 100_000, 5, 0)]
    [InlineData(20, 75, 2, 225)]
    [InlineData(20, -5000, 2, 300)]
    [InlineData(60, 600, 6, 0)]
    public void Lives_come_back_by_the_clock(float energy, int seconds, int lives, float toNext)
    {
        VxPlayerSettings.instance.SetEnergy(energy, host.Clock.Now);
        clock.Now += TimeSpan.FromSeconds(seconds);
        Assert.Equal(lives, Energy.ownedPlayCoins);
        Assert.Equal(toNext, Energy.secToNextCoin, 0.1f);
    }

    [Fact]
    public void A_lost_life_starts_the_wait_anew()
    {
        VxPlayerSettings.instance.SetEnergy(37, host.Clock.Now);
        Energy.SpendLifeIfNotFreeEnergy();
        Assert.Equal(2, Energy.ownedPlayCoins);
        Assert.Equal(300, Energy.secToNextCoin, 0.1f);
    }

    [Fact]
    public void Free_lives_end_with_their_time()
    {
        Energy.ownedPlayCoins = 1;
        PlayerInventory.instance.BuyTimedItem(PlayerInventory.Item.FreeEnergyLimited, TimeSpan.FromHours(2).Ticks);
        Energy.SpendLifeIfNotFreeEnergy();
        Assert.Equal((1, TimeSpan.FromHours(2)), (Energy.ownedPlayCoins, Energy.limitedEnergyTimespanLeft));

        clock.Now += TimeSpan.FromHours(2);
        Assert.True(Energy.isFreeEnergy);
        clock.Now += TimeSpan.FromSeconds(1);
        Assert.False(Energy.isFreeEnergy);
    }

    private sealed class SetClock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
