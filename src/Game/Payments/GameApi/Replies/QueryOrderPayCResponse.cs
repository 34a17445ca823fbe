namespace Corvella.Payments;

/// <summary>The state of an order at the payment centre. The game doesn't use this class.</summary>
public sealed class QueryOrderPayCResponse : Response
{
    public Data? data;

    /// <summary>The order.</summary>
    public sealed class Data
    {
        public int id;
        public string? order_no;
        public string? app_order_id;
        public int charge_id;
        public double amount;
        public int status;
        public string? source_name;
        public Balance? balance;
        public double net_amount;
        public ChargeMallResponse.Commodity? recommend_charge;
        public int error_code;
        public string? error_msg;
        public string? tips_msg;
        public KYCOptionalInfoData? kyc_info_optional;
        public AdjustData? adjust;

        public string ChannelName => source_name ?? "";

        public string ErrorMsg => error_msg ?? "";

        public string TipsMsg => string.IsNullOrEmpty(tips_msg) ? ErrorMsg : tips_msg;
    }
}
