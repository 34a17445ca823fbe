namespace Corvella.Payments;

/// <summary>The keys of the three ways to pay.</summary>
public static class Channels
{
    public const string Paypal = "paypal";
    public const string CreditCard = "credit_card";
    public const string CashApp = "cash_app";

    /// <summary>The game-payment API's order ids begin with their channel and an underscore.</summary>
    public static string OfOrder(string? orderId) => orderId?.LastIndexOf('_') is > 0 and int end ? orderId[..end] : "";
}
