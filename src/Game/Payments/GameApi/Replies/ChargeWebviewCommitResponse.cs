namespace Corvella.Payments;

/// <summary>The state of an order whose payment page has ended.</summary>
public sealed class ChargeWebviewCommitResponse : Response
{
    public Data? data;

    /// <summary>The order.</summary>
    public sealed class Data
    {
        public string? step;
        public int charge_id;

        /// <summary>The number of a <see cref="QueryOrderState"/>.</summary>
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
