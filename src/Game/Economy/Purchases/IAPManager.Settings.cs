using System.Text.Json.Serialization;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Economy;

public sealed partial class IAPManager
{
    /// <summary>The contents of the products.</summary>
    public sealed class Settings
    {
        public List<IAPProduct> prod { get; set; } = [];
    }

    /// <summary>Contents of a product. A product may have several entries, which are added up.</summary>
    public sealed class IAPProduct : IJsonOnDeserialized
    {
        /// <summary>The default number of boosters for each <see cref="prodType"/>.</summary>
        private static readonly Dictionary<string, int> DefaultCounts = new()
        {
            ["coins"] = 0,
            ["starterpack"] = 1,
            ["apprenticepack"] = 2,
            ["propack"] = 3,
            ["veteranpack"] = 6,
            ["masterpack"] = 7,
            ["championpack"] = 13,
        };

        public string prodID { get; set; } = "";

        /// <summary>The type of pack, or empty.</summary>
        public string prodType { get; set; } = "";

        /// <summary>How many coins the product gives.</summary>
        public int prodValue { get; set; }

        /// <summary>
        /// How many boosters of each type the product gives. By default, this depends on <see cref="prodType"/>.
        /// </summary>
        public Dictionary<BoosterType, int> boosters
        {
            get => field ?? CreateBoosters(countOfEach: DefaultCounts.GetValueOrDefault(prodType));
            set;
        }

        void IJsonOnDeserialized.OnDeserialized()
        {
            DataRule.Require(!string.IsNullOrEmpty(prodID), "a grant needs a prodID.");
            if (prodType.Length > 0)
            {
                DataRule.RequireKnown(prodType, DefaultCounts.Keys);
            }

            DataRule.Require(boosters.Values.All(static count => count > 0), $"'{prodID}' gives 0 of a booster.");
            bool givesSomething = prodValue > 0 || boosters.Count > 0;
            DataRule.Require(prodValue >= 0 && givesSomething, $"'{prodID}' gives nothing.");
        }

        private static Dictionary<BoosterType, int> CreateBoosters(int countOfEach)
        {
            if (countOfEach == 0)
            {
                return [];
            }

            return new Dictionary<BoosterType, int>
            {
                [BoosterType.DiscoBooster] = countOfEach,
                [BoosterType.BombBooster] = countOfEach,
                [BoosterType.SeekingMissle] = countOfEach,
            };
        }
    }
}
