namespace Corvella.Economy;

/// <summary>The store if the configuration names Amazon. Its price is a placeholder.</summary>
public sealed class VxInAppPurchaseAmazon : VxInAppPurchase
{
    public override string GetFormatedPrice(string productId) => "0.0";
}
