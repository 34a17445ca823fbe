namespace Corvella.Economy;

/// <summary>The default store. Its prices are placeholders.</summary>
public sealed class VxInAppPurchaseAndroid : VxInAppPurchase
{
    public override string GetFormatedPrice(string productId) => "0.2";

    public override string GetPriceCurrencyCode(string productId) => "vnd";

    public override string GetPriceAmountMicros(string productId) => "000";
}
