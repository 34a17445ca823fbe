namespace Corvella.Payments;

/// <summary>An order as the payment centre has it; its status is a <see cref="QueryOrderState"/>.</summary>
public sealed class QueryOrderResponse : PayCenterResponse
{
    public Data? data;

    /// <summary>How the order stands at the centre.</summary>
    public sealed class Data
    {
        public string? request_id;
        public string? order_no;
        public string? app_order_id;
        public string? currency;
        public string? amount;
        public string? fee;
        public string? net_amount;
        public int? status;
        public string? created_at;
        public string? pay_at;
    }
}
