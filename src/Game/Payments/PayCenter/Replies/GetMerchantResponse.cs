namespace Corvella.Payments;

/// <summary>The merchant that takes the payments. The game doesn't use it: no screen shows the merchant.</summary>
public sealed class GetMerchantResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>The merchant and the gateway that take the payment.</summary>
    public sealed class Data
    {
        public int id;
        public string? merchant_id;
        public string? gateway;
        public string? group;
    }
}
