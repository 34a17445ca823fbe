namespace Corvella.Payments;

/// <summary>Asks where an order stands.</summary>
public sealed class QueryOrderRequest : PayCenterRequest
{
    public QueryOrderRequest(string order_no, Action<string>? onResult)
        : base("client/orders/query", onResult)
    {
        (repeatSpace, timeout) = (2, 60);
        AddParam("order_no", order_no);
    }
}
