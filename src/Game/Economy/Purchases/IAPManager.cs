using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Payments;
using Corvella.Persistence;
using static Corvella.Payments.ChargeMallResponse;

namespace Corvella.Economy;

/// <summary>Opens the payment dialog for a pack, and gives the pack when it has been paid.</summary>
public sealed partial class IAPManager : InstanceComponentBase<IAPManager>, IPurchasingService.IListener
{
    private Action? OnSuccess;

    private bool isServiceUp;

    /// <summary>
    /// Raised when a pack or another computer's progress has arrived. Screens must then show the new amounts.
    /// </summary>
    public event Action? BelongingsChanged;

    public static IAPManager? instance => Instance;

    /// <summary>Whether packs can be bought. False without a payment server.</summary>
    public static bool CanBuy => Instance is not null && FunctionDefine.Instance is not null;

    /// <summary>Null if the platform has no purchasing service.</summary>
    public IPurchasingService? purchasingService { get; init; }

    private static Log Log => Host.Current.Log;

    /// <summary>Opens the payment dialog. Returns false if the product can't be bought.</summary>
    public bool CustomBuyIAP(OffersDB.ProductDefinition product, Action? onSuccess)
    {
        if (!CanBuy)
        {
            return false;
        }

        if (product is not { productID: { } id, offer.config: [OffersDB.OfferConfig first, ..] })
        {
            // The product has no id or no contents.
            return false;
        }

        Listen();
        OnSuccess = onSuccess;
        Commodity commodity = new()
        {
            id = ChargeId.Of(id),
            amount = product.priceValue,
            productId = id,
            // The game reads neither of these two values. They are for other listeners of the charge events.
            extra_items = new() { ["2"] = first.price.cost },
            posision = (int)first.boosterType,
        };
        DepositInfoUI.Instance.Show(commodity);
        return true;
    }

    /// <summary>The game uses <see cref="CustomBuyIAP"/> instead.</summary>
    public void BuyIAP(string productId, Action? onSuccess)
    {
        if (isServiceUp)
        {
            OnSuccess = onSuccess;
            purchasingService?.InitiatePurchase(productId);
        }
    }

    public void OnChargeSuccess(Commodity commodity)
    {
        Log.Info($"IAPManager OnChargeSuccess productId = {commodity.productId}");
        CustomProcessPurchase(commodity);
    }

    public void OnChargeFailed(Commodity commodity) =>
        Log.Info($"IAPManager OnChargeFailed productId = {commodity.productId}");

    public void CustomProcessPurchase(Commodity commodity) =>
        ProcessPurchase(commodity.productId ?? "", commodity.receipt ?? Guid.NewGuid().ToString());

    public void ProcessPurchase(string productId, string transactionId)
    {
        PaidPack pack = GetOrAddPack(productId, receipt: transactionId);
        if (GivePack(pack))
        {
            Log.Info($"Purchase Complete - Product: {productId}");
            BelongingsChanged?.Invoke();
            OnSuccess?.Invoke();
        }
    }

    public void OnInitialized()
    {
        Log.Info("The purchasing service is initialised.");
        isServiceUp = true;
    }

    public void OnInitializeFailed(string reason, string? message)
    {
        string details = message is null ? "" : $" More details: {message}";
        Log.Info($"The purchasing service has failed to start: {reason}{details}");
    }

    public void OnPurchaseFailed(string productId, string reason, string? message)
    {
        string details = message is null ? "" : $" Purchase failure details: {message}";
        Log.Info($"Purchase failed - Product: '{productId}', {reason}{details}");
    }

    protected override void OnWake() => Object.Name = nameof(IAPManager) + "Instance";

    protected override void Start()
    {
        if (purchasingService is not null)
        {
            IEnumerable<string> productIds = prod.Select(static entry => entry.prodID).Distinct();
            purchasingService.Initialize([.. productIds], listener: this);
        }

        Listen();
        FileIOChanges.instance.OnChange(() => mayHaveLostPacks = true);
        VxSnapshotCloudSync.active?.onServerGivesWay += InheritPacks;
    }

    protected override void OnDestroy()
    {
        StopListening();
        VxSnapshotCloudSync.active?.onServerGivesWay -= InheritPacks;
    }

    /// <summary>Registers for the results of payments. A second call has no effect.</summary>
    private void Listen()
    {
        StopListening();
        FunctionDefine.Instance?.chargeSuccessCallBackParams1 += OnChargeSuccess;
        FunctionDefine.Instance?.chargeFailCallBackParams1 += OnChargeFailed;
    }

    private void StopListening()
    {
        FunctionDefine.Instance?.chargeSuccessCallBackParams1 -= OnChargeSuccess;
        FunctionDefine.Instance?.chargeFailCallBackParams1 -= OnChargeFailed;
    }
}
