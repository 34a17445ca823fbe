using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Economy;

/// <summary>The shop's catalogue: the products that are sold for real money, and their contents.</summary>
public sealed partial class OffersDB
{
    public static OffersDB? instance => Host.Current.Assets.Load<OffersDB>("OffersDB");

    /// <summary>The store's public key.</summary>
    public string? base64EncodedPublicKey { get; set; }

    /// <summary>The products, in the order of the shop.</summary>
    public List<ProductDefinition> products { get; set; } = [];

    public ProductDefinition? GetProduct(string? productId) =>
        productId is null ? null : products.Find(product => product.productID == productId);

    /// <summary>Whether the shop shows an offer that contains this booster.</summary>
    public bool Sells(BoosterType booster)
    {
        return products.Exists(product => product.active && product.offer.config.Exists(IsBooster));

        bool IsBooster(OfferConfig entry) => !entry.usePrice && entry.boosterType == booster;
    }

    /// <summary>A product that is sold for real money.</summary>
    public sealed partial class ProductDefinition
    {
        /// <summary>Whether players can buy a product several times or only once.</summary>
        public enum ProductType
        {
            Consumable = 0,
            Permanent = 1,
        }

        public OfferDefinition offer { get; set; } = new();
        public string? productID { get; set; }
        public ProductType productType { get; set; }

        /// <summary>The text of the price in the shop.</summary>
        public string? mocupPrice { get; set; }

        /// <summary>The price that the player pays, in US dollars.</summary>
        public double priceValue { get; set; }

        /// <summary>Whether the shop shows the product.</summary>
        public bool active { get; set; }

        public bool isConsumable => productType == ProductType.Consumable;

        /// <summary>Gives the contents to the player.</summary>
        public void ConsumeProduct()
        {
            foreach (OfferConfig entry in offer.config)
            {
                if (entry.usePrice)
                {
                    VxPlayerSettings.instance.walletManager.AddCurrency(entry.price.currency, entry.price.cost);
                }
                else if (entry.useBoosterType)
                {
                    PlayerInventory.instance.Add(entry.boosterType, entry.count);
                }
            }
        }
    }

    /// <summary>
    /// The contents of a product. The shop shows a large card if there is a name, otherwise a small button.
    /// </summary>
    public sealed class OfferDefinition
    {
        public string? name { get; set; }

        /// <summary>The contents. If the file has none, they come from `IAPManager.json`.</summary>
        public List<OfferConfig> config { get; set; } = [];

        public bool isNamedOffer => !string.IsNullOrEmpty(name);
    }

    /// <summary>An amount of a currency, or a number of boosters of one type.</summary>
    public sealed class OfferConfig
    {
        public bool useBoosterType { get; set; }
        public BoosterType boosterType { get; set; }
        public int count { get; set; }
        public bool usePrice { get; set; }

        /// <summary>What the player gets. This isn't the price of the offer.</summary>
        public SingleCurrencyPrice price { get; set; } = new();
    }
}
