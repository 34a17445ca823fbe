using Corvella.Economy;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    /// <summary>The player has been given a purchase from the store.</summary>
    public sealed class IAPEvent : EventBase
    {
        public InAppBackend.PurchaseEventArguments purchaseArguments;
        public OffersDB.ProductDefinition? inAppObject;
        public string? purchaseToken;
    }
}
