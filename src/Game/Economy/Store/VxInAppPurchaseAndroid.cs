namespace Corvella.Economy;

/// <summary>
/// The store that the game uses unless the configuration says otherwise. It has no billing plug-in: its prices are
/// placeholders.
/// </summary>
public sealed class VxInAppPurchaseAndroid : VxInAppPurchase
{
    public override string GetFormatedPrice(string productId) => "0.2";

    public override string GetPriceCurrencyCode(string productId) => "vnd";

    public override string GetPriceAmountMicros(string productId) => "000";
}
