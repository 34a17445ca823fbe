using Corvella.Economy;

namespace Corvella.Framework;

public sealed partial class Analytics
{
    /// <summary>A purchase in the store was credited.</summary>
    public sealed class IAPEvent : EventBase
    {
        public InAppBackend.PurchaseEventArguments purchaseArguments;
        public OffersDB.ProductDefinition? inAppObject;
        public string? purchaseToken;
    }
}
