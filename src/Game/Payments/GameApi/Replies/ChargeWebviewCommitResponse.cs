namespace Corvella.Payments;

/// <summary>Where the order of a page stands; its status is a <see cref="QueryOrderState"/>.</summary>
public sealed class ChargeWebviewCommitResponse : Response
{
    public Data? data;

    /// <summary>How the order stands after its page has ended.</summary>
    public sealed class Data
    {
        public string? step;
        public int charge_id;
        public int? status;
        public string? order_id;
        public Balance? balance;
        public long user_id;
        public int id;
        public string? error;
        public int error_handle;
        public int? charge_activity_id;
        public Balance? charge_amount;
        public string? channel;
        public string? net_amount;
        public AdjustData? adjust;
    }
}
