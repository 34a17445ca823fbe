namespace Corvella.Payments;

/// <summary>
/// Asks where an order at the payment centre stands. The game doesn't use it: it asks the payment centre itself
/// (<see cref="QueryOrderRequest"/>).
/// </summary>
public sealed class QueryOrderPayCRequest : HttpRequest
{
    public QueryOrderPayCRequest(string appOrderId, Action<Response>? onResult)
        : base("payment/query", onResult)
    {
        (repeat, repeatSpace, timeout, CallOnceWhenError) = (3, 0, 60, true);
        AddParam("app_order_id", appOrderId);
    }
}
