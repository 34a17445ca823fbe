using System.Security.Cryptography;
using System.Text;
using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// A request to the payment centre. All attempts have the same nonce, but each has a new timestamp and signature.
/// </summary>
public abstract class PayCenterRequest : PaymentRequest
{
    public const int defTimeOut = 30;

    private const string nonceChars = "abcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>The number of parameters that every request has. They come first.</summary>
    private readonly int commonParams;

    protected PayCenterRequest(string api, Action<string>? onResult)
        : base(api)
    {
        OnResult = onResult;
        repeat = 5;
        repeatSpace = 1;
        timeout = defTimeOut;
        AddParam("nonce", RandomNumberGenerator.GetString(nonceChars, 16));
        AddParam("app_key", FunctionDefine.Settings.payCenterAppKey);
        AddParam("app_user_id", HelperFuncs.GetUserId());
        commonParams = Params.Count;
    }

    public override string? waitName
    {
        get => base.waitName;
        set => base.waitName = value is null ? null : "PayC_" + value;
    }

    /// <summary>Called with the text of the reply.</summary>
    public Action<string>? OnResult { get; set; }

    public bool Post() => PayCenterHttpManager.Post(this);

    public bool Get() => PayCenterHttpManager.Get(this);

    /// <summary>Adds the parameters of a payment, after the common parameters.</summary>
    public void AddCharge(DepositChargeData charge) =>
        Params.InsertRange(
            commonParams,
            [
                new("app_order_id", charge.app_order_id),
                new("amount", charge.amount),
                new("callback_url", charge.call_back_url),
                new("currency", charge.currency),
            ]
        );

    /// <summary>
    /// Whether the centre has certainly refused the request. After any other failure, the centre may have accepted the
    /// request.
    /// </summary>
    internal bool IsRefused(PayCenterResponse reply)
    {
        bool hasErrorCode = reply.error is { error_code: not 0 };
        int? httpStatus = Job?.Reply?.StatusCode;

        // These codes mean "request timeout", "conflict", "too early" and "too many requests".
        bool isUncertain = httpStatus is 408 or 409 or 425 or 429;
        bool isRefusedByStatus = httpStatus is >= 400 and < 500 && !isUncertain;
        return hasErrorCode || isRefusedByStatus;
    }

    internal void Answer(string text)
    {
        WasAnswered = true;
        OnResult?.Invoke(text);
    }

    internal override HttpCall Encode(string address)
    {
        Stamp(renews: true);
        DropEmptyParams(useRawData ? "PayCenterRequest GenPostData" : "HttpRequest PostForm");
        if (isGet)
        {
            return Query(address, Sign());
        }

        return useRawData
            ? HttpCall.Post(address, GenPostData(), "application/json")
            : HttpCall.PostForm(address, [.. Fields(), new(SignatureName, Sign())]);
    }

    private byte[] GenPostData()
    {
        foreach ((string key, _) in Params.Where(HasUnsupportedValue))
        {
            DebugLog.LogError($"PayCenterRequest Wrong PostForm Field key={key}");
        }

        Params.RemoveAll(HasUnsupportedValue);
        OrderedDictionary<string, object?> body = [];
        Params.ForEach(pair => body[pair.Key] = pair.Value);
        body[SignatureName] = Sign();
        return Encoding.UTF8.GetBytes(JsonHelper.ToJson(body));
    }

    private static bool HasUnsupportedValue(KeyValuePair<string, object?> pair) =>
        pair.Value is not (int or uint or long or double or float or decimal or string or bool);

    /// <summary>Sorts the parameters, and returns their signature.</summary>
    private string Sign()
    {
        SortParams();
        StringBuilder text = new();
        foreach ((string key, string value) in Fields())
        {
            text.Append(HelperFuncs.StringToBase64String(key))
                .Append(HelperFuncs.StringToBase64String(value))
                .Append('&');
        }

        text.Append(FunctionDefine.Settings.payCenterAppSecret);
        DebugLog.Purple($"【PayCenterRequest {api}】");
        byte[] hash = MD5.HashData(Encoding.UTF8.GetBytes(text.ToString()));
        return Convert.ToHexStringLower(hash);
    }
}
