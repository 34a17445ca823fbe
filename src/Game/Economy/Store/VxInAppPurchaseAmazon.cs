namespace Corvella.Economy;

/// <summary>
/// The store that the game uses only if the configuration says so. It has no billing plug-in: its price is a
/// placeholder.
/// </summary>
public sealed class VxInAppPurchaseAmazon : VxInAppPurchase
{
    public override string GetFormatedPrice(string productId) => "0.0";
}
