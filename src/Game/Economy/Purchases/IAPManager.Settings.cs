using System.Text.Json.Serialization;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Economy;

public sealed partial class IAPManager
{
    /// <summary>The table of what is granted.</summary>
    public sealed class Settings
    {
        public List<IAPProduct> prod { get; set; } = [];
    }

    /// <summary>One grant; a product may have several.</summary>
    public sealed class IAPProduct : IJsonOnDeserialized
    {
        /// <summary>What a pack holds beside its coins, in the order in which it is given.</summary>
        public static readonly IReadOnlyList<BoosterType> Boosters =
        [
            BoosterType.DiscoBooster,
            BoosterType.BombBooster,
            BoosterType.SeekingMissle,
        ];

        private int? boosters;

        public string prodID { get; set; } = "";

        /// <summary>The kind of pack; any other text gives no boosters by itself.</summary>
        public string prodType { get; set; } = "";

        /// <summary>Coins.</summary>
        public int prodValue { get; set; }

        /// <summary>By the kind of pack, unless the file says another number.</summary>
        public int boostersOfEach
        {
            get => boosters ?? UsualBoosters;
            set => boosters = value;
        }

        private int UsualBoosters =>
            prodType switch
            {
                "starterpack" => 1,
                "apprenticepack" => 2,
                "propack" => 3,
                "veteranpack" => 6,
                "masterpack" => 7,
                "championpack" => 13,
                _ => 0,
            };

        void IJsonOnDeserialized.OnDeserialized()
        {
            DataRule.Require(!string.IsNullOrEmpty(prodID), "a grant needs a prodID.");
            DataRule.Require(
                prodValue >= 0 && boostersOfEach >= 0 && prodValue + (long)boostersOfEach > 0,
                $"'{prodID}' gives nothing."
            );
        }
    }
}
