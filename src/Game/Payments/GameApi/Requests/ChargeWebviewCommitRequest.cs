namespace Corvella.Payments;

/// <summary>Reports that a payment page has ended, and asks for the state of its order.</summary>
public sealed class ChargeWebviewCommitRequest : HttpRequest
{
    public const string Api = "charge/webview/commit";

    public ChargeWebviewCommitRequest(string orderId, string? endUrl, string? urlParams, Action<Response>? onResult)
        : base(Api, onResult)
    {
        repeat = 5;
        repeatSpace = 0;
        timeout = 150;
        CallOnceWhenError = true;
        AddParam("order_id", orderId);
        if (!string.IsNullOrEmpty(endUrl))
        {
            AddParam("end_url", endUrl);
        }

        if (!string.IsNullOrEmpty(urlParams))
        {
            AddParam("url_params", urlParams);
        }
    }
}
