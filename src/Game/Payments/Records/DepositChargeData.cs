namespace Corvella.Payments;

/// <summary>An attempt to pay for a pack.</summary>
public sealed class DepositChargeData(string channel, ChargeMallResponse.Commodity commodity)
{
    public string name => channel;

    public string method { get; init; } = "";

    /// <summary>A new id, unless an earlier order is sent again.</summary>
    public string app_order_id { get; init; } = HelperFuncs.GenerateOrderId(HelperFuncs.GetUserId());

    /// <summary>The price in dollars.</summary>
    public double amount => commodity.amount;

    public string call_back_url { get; init; } = "http://";

    public string currency => "USD";

    public int charge_id => commodity.id;
}
