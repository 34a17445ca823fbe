using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Screens;
using ProtoModels;

namespace Corvella.Economy;

public sealed partial class GiftsDefinitionDB
{
    /// <summary>A gift for each day; after the last day the last one comes again.</summary>
    public sealed class DailyGifts : IJsonOnDeserialized
    {
        /// <summary>From one claim to the next offer, however much longer the player was away.</summary>
        public int hoursTillDailyCoinsAvailable { get; set; } = 18;

        public List<DailyGift> gifts { get; set; } = [];

        /// <summary>How many were taken.</summary>
        [JsonIgnore]
        public int currentGiftIndex
        {
            get => Model.timesCollectedFreeCoins;
            set
            {
                Model.timesCollectedFreeCoins = value;
                VxPlayerSettings.instance.Save();
            }
        }

        public DailyGift? currentDailyGift =>
            gifts.Count == 0 ? null : gifts[Math.Clamp(currentGiftIndex, 0, gifts.Count - 1)];

        public bool isDue => gifts.Count > 0 && SinceLastClaim >= TimeSpan.FromHours(hoursTillDailyCoinsAvailable);

        private static TimeSpan SinceLastClaim =>
            Host.Current.Clock.Between(Model.timeWhenLastCollectedDailyCoins, Host.Current.Clock.Now.Ticks);

        private static PlayerModel Model => VxPlayerSettings.instance.Model;

        public bool IsSelected(int index) => currentDailyGift?.index == index;

        public void OnClaimedDailyCoins()
        {
            Model.timeWhenLastCollectedDailyCoins = Host.Current.Clock.Now.Ticks;
            currentGiftIndex++;
        }

        /// <summary>The wait begins with the first start, and anew when the clock was set back behind the last claim.</summary>
        public void Init()
        {
            if (Model.timeWhenLastCollectedDailyCoins == 0 || SinceLastClaim < TimeSpan.Zero)
            {
                Model.timeWhenLastCollectedDailyCoins = Host.Current.Clock.Now.Ticks;
                VxPlayerSettings.instance.Save();
            }

            for (int i = 0; i < gifts.Count; i++)
            {
                gifts[i].index = i;
            }
        }

        void IJsonOnDeserialized.OnDeserialized() =>
            DataRule.Require(hoursTillDailyCoinsAvailable > 0, "there must be a wait between two daily gifts.");

        /// <summary>The gift box of one day.</summary>
        public sealed class DailyGift : IJsonOnDeserialized
        {
            public int index { get; internal set; }

            public GiftBoxScreen.GiftsDefinition gifts { get; set; } = new();

            void IJsonOnDeserialized.OnDeserialized() =>
                DataRule.Require(gifts is { gifts.Count: > 0 }, "the gift box is empty.");
        }
    }
}
