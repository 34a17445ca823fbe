using System.Text.Json;
using Corvella.Engine;

namespace Corvella.Economy;

/// <content>
/// The methods that the plug-in calls, by their names and with one text each. The game doesn't use them: a desktop has
/// no plug-in, and packs are paid in `DepositInfoUI`.
/// </content>
public partial class VxInAppPurchase
{
    public void setupFinished(string text) => onSetupComplete?.Invoke(IsSuccess(text));

    public void queryInventoryFinished(string text)
    {
        Host.Current.Log.Info($"Query inventory {IsSuccess(text)}");
        onQueryInventoryComplete?.Invoke(IsSuccess(text));
    }

    public void purchaseCompleteJSON(string json)
    {
        if (PurchaseJSON.Read(json) is not { } purchase)
        {
            Host.Current.Log.Info("NOT KNOWN PURCHASE");
            return;
        }

        onPurchaseComplete?.Invoke(
            new PurchaseResponse(purchase.sku, PurchaseResponseCode.Success) { purchaseToken = purchase.purchaseToken }
        );
    }

    public void purchaseComplete(string productId) =>
        onPurchaseComplete?.Invoke(new PurchaseResponse(productId, PurchaseResponseCode.Success));

    public void purchaseAlreadyOwned(string productId) =>
        Refuse(nameof(purchaseAlreadyOwned), productId, PurchaseResponseCode.AlreadyOwned);

    public void purchaseUnknownError(string productId) =>
        Refuse(nameof(purchaseUnknownError), productId, PurchaseResponseCode.UnknownError);

    public void purchaseFailed(string productId) =>
        Refuse(nameof(purchaseFailed), productId, PurchaseResponseCode.Failed);

    public void purchaseCanceled(string productId) =>
        Refuse(nameof(purchaseCanceled), productId, PurchaseResponseCode.Canceled);

    public void purchaseConsumeSuccess(string token) => Host.Current.Log.Info($"purchaseConsumeSuccess {token}");

    public void purchaseConsumeFailed(string token) => Host.Current.Log.Info($"purchaseConsumeFailed {token}");

    private static bool IsSuccess(string text) => text.Equals("success", StringComparison.OrdinalIgnoreCase);

    private void Refuse(string message, string productId, PurchaseResponseCode code)
    {
        Host.Current.Log.Info(message);
        onPurchaseComplete?.Invoke(new PurchaseResponse(productId, code));
    }

    /// <summary>A completed purchase as the plug-in writes it.</summary>
    public sealed record PurchaseJSON(string? sku, string? purchaseToken)
    {
        public static PurchaseJSON? Read(string json)
        {
            try
            {
                return JsonSerializer.Deserialize<PurchaseJSON>(json);
            }
            catch (JsonException)
            {
                return null;
            }
        }
    }
}
