namespace Corvella.Economy;

/// <summary>What the game needs of a platform's purchasing service. A desktop has none.</summary>
public interface IPurchasingService
{
    /// <summary>Registers the products, all as consumables.</summary>
    void Initialize(IReadOnlyList<string> productIds, IListener listener);

    void InitiatePurchase(string productId);

    /// <summary>Hears what the service reports.</summary>
    public interface IListener
    {
        void OnInitialized();

        void OnInitializeFailed(string reason, string? message);

        /// <summary>A purchase that the service has verified; it may be reported again under the same transaction.</summary>
        void ProcessPurchase(string productId, string transactionId);

        void OnPurchaseFailed(string productId, string reason, string? message);
    }
}
