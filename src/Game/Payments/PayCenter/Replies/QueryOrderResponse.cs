namespace Corvella.Payments;

/// <summary>The state of an order at the payment centre.</summary>
public sealed class QueryOrderResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>The order.</summary>
    public sealed class Data
    {
        public string? request_id;
        public string? order_no;
        public string? app_order_id;
        public string? currency;
        public string? amount;
        public string? fee;
        public string? net_amount;

        /// <summary>The number of a <see cref="QueryOrderState"/>.</summary>
        public int? status;
        public string? created_at;
        public string? pay_at;
    }
}
