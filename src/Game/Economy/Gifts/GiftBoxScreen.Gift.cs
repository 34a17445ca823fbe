using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <content>The contents of a gift box.</content>
public sealed partial class GiftBoxScreen
{
    /// <summary>What a gift consists of.</summary>
    public enum GiftType
    {
        Coins = 0,
        Powerup = 1,
        Booster = 2,

        /// <summary>Some hours in which levels cost no life.</summary>
        Energy = 3,
        Stars = 4,
    }

    /// <summary>A gift in a gift box.</summary>
    public sealed class Gift : IJsonOnDeserialized
    {
        private const int HoursOfYear = 8760;

        public GiftType giftType { get; set; }

        public PowerupType powerupType { get; set; }

        public BoosterType boosterType { get; set; }

        public int amount { get; set; }

        /// <summary>The duration of <see cref="GiftType.Energy"/>, which has no amount.</summary>
        public int hours { get; set; }

        public TimeSpan duration => TimeSpan.FromHours(hours);

        public static Gift CreateCoins(int amount) => new() { giftType = GiftType.Coins, amount = amount };

        public static Gift CreateStars(int amount) => new() { giftType = GiftType.Stars, amount = amount };

        public static Gift CreateEnergy(int hours) => new() { giftType = GiftType.Energy, hours = hours };

        public static Gift CreatePowerup(PowerupType powerupType, int amount) =>
            new()
            {
                giftType = GiftType.Powerup,
                powerupType = powerupType,
                amount = amount,
            };

        public static Gift CreateBooster(BoosterType boosterType, int amount) =>
            new()
            {
                giftType = GiftType.Booster,
                boosterType = boosterType,
                amount = amount,
            };

        /// <summary>Gives the gift to the player, and saves.</summary>
        public void ConsumeGift()
        {
            switch (giftType)
            {
                case GiftType.Coins:
                    VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.coins, amount);
                    break;
                case GiftType.Powerup:
                    PlayerInventory.instance.Add(powerupType, amount);
                    break;
                case GiftType.Booster:
                    PlayerInventory.instance.Add(boosterType, amount);
                    break;
                case GiftType.Energy:
                    PlayerInventory.instance.BuyTimedItem(PlayerInventory.Item.FreeEnergyLimited, duration.Ticks);
                    break;
                case GiftType.Stars:
                    VxPlayerSettings.instance.walletManager.AddCurrency(CurrencyType.diamonds, amount);
                    break;
            }
        }

        void IJsonOnDeserialized.OnDeserialized()
        {
            if (giftType == GiftType.Energy)
            {
                // With 0 hours, lives would be free for ever.
                bool areHoursValid = hours is > 0 and <= HoursOfYear;
                DataRule.Require(areHoursValid && amount == 0, "free lives take \"hours\", 1 to 8760.");
            }
            else
            {
                DataRule.Require(amount > 0 && hours == 0, $"a gift of {giftType} takes an \"amount\" of 1 or more.");
            }
        }
    }

    /// <summary>All gifts in a gift box.</summary>
    public sealed class GiftsDefinition
    {
        public List<Gift> gifts { get; set; } = [];

        public void Add(Gift gift) => gifts.Add(gift);

        public void ConsumeGift() => gifts.ForEach(static gift => gift.ConsumeGift());
    }
}
