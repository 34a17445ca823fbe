using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;

namespace VxMatch3;

/// <summary>The in-game powerups with their texts and prices. The player's powerups are in the inventory.</summary>
public sealed class PowerupsDB : AssetSingleton<PowerupsDB>
{
    public List<PowerupDefinition> powerups { get; set; } = [];

    public PowerupDefinition? Powerup(PowerupType type) => powerups.Find(powerup => powerup.type == type);

    /// <summary>One powerup, as it is shown and sold.</summary>
    public sealed class PowerupDefinition : IJsonOnDeserialized
    {
        public PowerupType type { get; set; }
        public string name { get; set; } = "";
        public string description { get; set; } = "";

        /// <summary>The number of powerups in one purchase.</summary>
        public int buyQuanitty { get; set; } = 3;
        public SingleCurrencyPrice buyPrice { get; set; } = new();

        [JsonIgnore]
        public long ownedCount
        {
            get => PlayerInventory.instance.OwnedCount(type);
            set => PlayerInventory.instance.SetOwned(type, value);
        }

        [JsonIgnore]
        public long usedCount
        {
            get => PlayerInventory.instance.UsedCount(type);
            set => PlayerInventory.instance.SetUsedCount(type, value);
        }

        void IJsonOnDeserialized.OnDeserialized() =>
            DataRule.Require(
                buyQuanitty > 0 && buyPrice is { cost: > 0 },
                "a pack must hold something and cost something."
            );
    }
}
