namespace Corvella.Payments;

/// <summary>Asks for the state of an order at the payment centre. The game doesn't use this class.</summary>
public sealed class QueryOrderPayCRequest : HttpRequest
{
    public QueryOrderPayCRequest(string appOrderId, Action<Response>? onResult)
        : base("payment/query", onResult)
    {
        repeat = 3;
        repeatSpace = 0;
        timeout = 60;
        CallOnceWhenError = true;
        AddParam("app_order_id", appOrderId);
    }
}
