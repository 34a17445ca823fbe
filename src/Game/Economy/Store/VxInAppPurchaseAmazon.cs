namespace Corvella.Economy;

/// <summary>The other store. No plug-in is bound: its price is a placeholder.</summary>
public sealed class VxInAppPurchaseAmazon : VxInAppPurchase
{
    public override string GetFormatedPrice(string productId) => "0.0";
}
