namespace Corvella.Payments;

/// <summary>
/// Asks the payment centre for the state of an order. The number can also be the game's own id of the order.
/// </summary>
public sealed class QueryOrderRequest : PayCenterRequest
{
    public QueryOrderRequest(string order_no, Action<string>? onResult)
        : base("client/orders/query", onResult)
    {
        repeatSpace = 2;
        timeout = 60;
        AddParam("order_no", order_no);
    }
}
