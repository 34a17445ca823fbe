namespace Corvella.Payments;

/// <summary>The keys of the three ways to pay.</summary>
public static class Channels
{
    public const string Paypal = "paypal";
    public const string CreditCard = "credit_card";
    public const string CashApp = "cash_app";

    /// <summary>Returns the key in an order id of the game-payment API: "credit_card" in "credit_card_12".</summary>
    public static string OfOrder(string? orderId)
    {
        string id = orderId ?? "";
        int keyLength = id.LastIndexOf('_');
        return keyLength > 0 ? id[..keyLength] : "";
    }
}
