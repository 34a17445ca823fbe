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

        string text = reply.Text;
        if (HTTPHelper.IsSuccess(reply))
        {
            DebugLog.Log($"<color=purple>【PayCenter Response {request.api}】 </color>{HTTPHelper.ForLog(text)}");
        }
        else
        {
            string error = HTTPHelper.ToHTTPResponseErrorString(reply);
            Warn(request, error);
            text = new PayCenterResponse
            {
                info = "",
                status = 0,
                error = new() { error_msg = error },
            }.ToJson();
        }

        if (IsOutOfTime(request, text) && request.Retime())
        {
            return false;
        }

        request.Answer(text);
        return true;
    }

    /// <summary>
    /// Whether the request may have been refused for its time, which not every centre tells in an error. One whose order has
    /// a number, or whose card was declined (402), was refused for something else, and isn't to be sent twice.
    /// </summary>
    private static bool IsOutOfTime(PayCenterRequest request, string text)
    {
        PayCenterResponse answer = PayCenterResponse.ToObject<PayCenterResponse>(text);
        if (!answer.IsFailed || PayCenterResponse.ToObject<LaunchCreditCardResponse>(text).data?.order_no is not null)
        {
            return false;
        }

        return int.TryParse($"{answer.error?.time}", CultureInfo.InvariantCulture, out int time)
            ? ServerTimeTool.Correct(time)
            : ServerTimeTool.Correct(request.AnsweredAt)
                && request.IsRefused(answer)
                && request.Job is not { Reply.StatusCode: 402 };
    }

    private static void Warn(PayCenterRequest request, string error) =>
        DebugLog.LogWarning($"【PayCenter Webline fail {request.api}】:{error}");
}
