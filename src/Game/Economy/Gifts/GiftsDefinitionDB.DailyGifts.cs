using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Screens;
using ProtoModels;

namespace Corvella.Economy;

public sealed partial class GiftsDefinitionDB
{
    /// <summary>The daily gifts. When the player has got all gifts of the list, the last gift is repeated.</summary>
    public sealed class DailyGifts : IJsonOnDeserialized
    {
        /// <summary>Hours from a daily gift to the next.</summary>
        public int hoursTillDailyCoinsAvailable { get; set; } = 18;

        public List<DailyGift> gifts { get; set; } = [];

        /// <summary>How many daily gifts the player has taken.</summary>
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
            currentGiftIndex++; // Saves both values.
        }

        /// <summary>
        /// Starts the wait for the first gift. Restarts the wait if the clock was set back to a time before the last
        /// gift.
        /// </summary>
        public void Init()
        {
            bool hasNeverStarted = Model.timeWhenLastCollectedDailyCoins == 0;
            if (hasNeverStarted || SinceLastClaim < TimeSpan.Zero)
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
