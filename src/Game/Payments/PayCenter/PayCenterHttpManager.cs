using System.Globalization;
using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// Sends requests to the payment centre. A request is sent again only if there was no reply, or if its timestamp was
/// wrong.
/// </summary>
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

        string text = TextOfReply(request, reply);
        PayCenterResponse answer = PayCenterResponse.ToObject<PayCenterResponse>(text);
        if (answer.IsFailed)
        {
            bool isSentAgain = request.TryRetime(TimeOfRefusal(request, answer, text));
            if (isSentAgain)
            {
                bool isUnclear = !request.IsRefused(answer);
                request.HasLostAnswer |= isUnclear;
                return false;
            }
        }
        else
        {
            request.KeepTime();
        }

        request.Answer(text);
        return true;
    }

    /// <summary>Returns the text of a reply. For an HTTP error, returns the JSON of a failed reply.</summary>
    private static string TextOfReply(PayCenterRequest request, HttpReply reply)
    {
        if (HTTPHelper.IsSuccess(reply))
        {
            string text = reply.Text;
            DebugLog.Log($"<color=purple>【PayCenter Response {request.api}】 </color>{HTTPHelper.ForLog(text)}");
            return text;
        }

        string error = HTTPHelper.ToHTTPResponseErrorString(reply);
        Warn(request, error);
        PayCenterResponse failure = new()
        {
            info = "",
            status = 0,
            error = new() { error_msg = error },
        };
        return failure.ToJson();
    }

    /// <summary>
    /// Returns the centre's time if the centre may have refused the request because of its timestamp, else null.
    /// </summary>
    private static long? TimeOfRefusal(PayCenterRequest request, PayCenterResponse answer, string text)
    {
        // All replies have the order's number in the same field.
        LaunchData? order = PayCenterResponse.ToObject<LaunchCreditCardResponse>(text).data;
        if (order?.order_no is not null)
        {
            // The centre has created an order, so it has accepted the timestamp.
            return null;
        }

        if (int.TryParse($"{answer.error?.time}", CultureInfo.InvariantCulture, out int time))
        {
            return time;
        }

        // Some centres don't send their time with the error.
        return request.IsRefused(answer) ? request.AnsweredAt : null;
    }

    private static void Warn(PayCenterRequest request, string error) =>
        DebugLog.LogWarning($"【PayCenter Webline fail {request.api}】:{error}");
}
