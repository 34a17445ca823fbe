namespace Corvella.Payments;

/// <summary>The merchant that receives the payments. The game doesn't use this class.</summary>
public sealed class GetMerchantResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>The merchant and the payment gateway.</summary>
    public sealed class Data
    {
        public int id;
        public string? merchant_id;
        public string? gateway;
        public string? group;
    }
}
