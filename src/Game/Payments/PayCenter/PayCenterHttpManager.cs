using System.Globalization;
using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>The client of the payment centre: a request is tried again only for lack of a reply, or with a better time.</summary>
public sealed class PayCenterHttpManager : PaymentClient<PayCenterHttpManager, PayCenterRequest>
{
    public const string APIVersion = "v1";

    public static string APIURL => $"{Server}/api/{APIVersion}";

    protected override string BaseAddress => APIURL;

    protected override bool Handle(PayCenterRequest request, HttpJob job)
    {
        if (job.Reply is not { } reply)
        {
            Warn(request, HTTPHelper.ToRequestErrorString(job));
            return false;
        }

        if (HTTPHelper.IsSuccess(reply))
        {
            DebugLog.Log($"<color=purple>【PayCenter Response {request.api}】 </color>{HTTPHelper.ForLog(reply.Text)}");
            if (
                PayCenterResponse.ToObject<PayCenterResponse>(reply.Text) is { IsFailed: true, error.time: { } time }
                && int.TryParse($"{time}", CultureInfo.InvariantCulture, out int seconds)
                && ServerTimeTool.Correct(seconds)
            )
            {
                return false;
            }

            request.Answer(reply.Text);
            return true;
        }

        string error = HTTPHelper.ToHTTPResponseErrorString(reply);
        request.Answer(
            new PayCenterResponse
            {
                info = "",
                status = 0,
                error = new() { error_msg = error },
            }.ToJson()
        );
        Warn(request, error);
        return true;
    }

    private static void Warn(PayCenterRequest request, string error) =>
        DebugLog.LogWarning($"【PayCenter Webline fail {request.api}】:{error}");
}
