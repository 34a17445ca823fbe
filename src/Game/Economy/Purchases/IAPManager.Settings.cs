using System.Text.Json.Serialization;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Economy;

public sealed partial class IAPManager
{
    /// <summary>What each product gives.</summary>
    public sealed class Settings
    {
        public List<IAPProduct> prod { get; set; } = [];
    }

    /// <summary>A part of what a product gives. A product may have several entries.</summary>
    public sealed class IAPProduct : IJsonOnDeserialized
    {
        /// <summary>How many boosters of each kind a product of this type contains.</summary>
        private static readonly Dictionary<string, int> UsualCounts = new()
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

        /// <summary>The kind of pack; it may be left out.</summary>
        public string prodType { get; set; } = "";

        /// <summary>How many coins the product gives.</summary>
        public int prodValue { get; set; }

        /// <summary>
        /// How many boosters of each kind the product gives. If the file leaves them out, they depend on
        /// <see cref="prodType"/>.
        /// </summary>
        public Dictionary<BoosterType, int> boosters
        {
            get => field ?? OfEach(UsualCounts.GetValueOrDefault(prodType));
            set;
        }

        void IJsonOnDeserialized.OnDeserialized()
        {
            DataRule.Require(!string.IsNullOrEmpty(prodID), "a grant needs a prodID.");
            if (prodType.Length > 0)
            {
                DataRule.RequireKnown(prodType, UsualCounts.Keys);
            }

            DataRule.Require(boosters.Values.All(static count => count > 0), $"'{prodID}' gives 0 of a booster.");
            DataRule.Require(prodValue >= 0 && prodValue + boosters.Count > 0, $"'{prodID}' gives nothing.");
        }

        private static Dictionary<BoosterType, int> OfEach(int count) =>
            count == 0
                ? []
                : new()
                {
                    [BoosterType.DiscoBooster] = count,
                    [BoosterType.BombBooster] = count,
                    [BoosterType.SeekingMissle] = count,
                };
    }
}
