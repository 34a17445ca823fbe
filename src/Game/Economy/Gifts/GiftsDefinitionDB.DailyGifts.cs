using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Screens;
using ProtoModels;

namespace Corvella.Economy;

public sealed partial class GiftsDefinitionDB
{
    /// <summary>A gift for each day; after the last day the last one comes again.</summary>
    public sealed class DailyGifts
    {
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

        [JsonIgnore]
        public DailyGift? currentDailyGift =>
            gifts.Count == 0 ? null : gifts[Math.Clamp(currentGiftIndex, 0, gifts.Count - 1)];

        private static PlayerModel Model => VxPlayerSettings.instance.Model;

        public bool IsSelected(int index) => currentDailyGift?.index == index;

        public void OnClaimedDailyCoins()
        {
            Model.timeWhenLastCollectedDailyCoins = Host.Current.Clock.Now.Ticks;
            currentGiftIndex++;
        }

        public void Init()
        {
            if (Model.timeWhenLastCollectedDailyCoins == 0)
            {
                Model.timeWhenLastCollectedDailyCoins = Host.Current.Clock.Now.Ticks;
                VxPlayerSettings.instance.Save();
            }

            for (int i = 0; i < gifts.Count; i++)
            {
                gifts[i].index = i;
            }
        }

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
