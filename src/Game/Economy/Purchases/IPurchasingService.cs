namespace Corvella.Economy;

/// <summary>A platform's purchasing service. A desktop has none.</summary>
public interface IPurchasingService
{
    /// <summary>Registers the products, all as consumables.</summary>
    void Initialize(IReadOnlyList<string> productIds, IListener listener);

    void InitiatePurchase(string productId);

    /// <summary>Receives the reports of the service.</summary>
    public interface IListener
    {
        void OnInitialized();

        void OnInitializeFailed(string reason, string? message);

        /// <summary>Reports a verified purchase. The service may report it again with the same transaction.</summary>
        void ProcessPurchase(string productId, string transactionId);

        void OnPurchaseFailed(string productId, string reason, string? message);
    }
}
