using System.Security.Cryptography;
using System.Text;
using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>
/// A request to the payment centre. It is sent again with the same nonce, and a new time and signature.
/// </summary>
public abstract class PayCenterRequest : PaymentRequest
{
    public const int defTimeOut = 30;

    private const string nonceChars = "abcdefghijklmnopqrstuvwxyz0123456789";

    /// <summary>How many parameters every request has. They come first.</summary>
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

    /// <summary>Adds the parameters that every launch has, before those of a single way to pay.</summary>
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
    /// Whether the centre has certainly refused the request, with an error code or an HTTP status. After any other
    /// failure, it may have accepted the request, also after the statuses 408, 409, 425 and 429.
    /// </summary>
    internal bool IsRefused(PayCenterResponse reply) =>
        reply.error is { error_code: not 0 }
        || Job?.Reply?.StatusCode is >= 400 and < 500 and not (408 or 409 or 425 or 429);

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
        foreach ((string key, _) in Params.Where(IsNoPlainValue))
        {
            DebugLog.LogError($"PayCenterRequest Wrong PostForm Field key={key}");
        }

        Params.RemoveAll(IsNoPlainValue);
        OrderedDictionary<string, object?> body = [];
        Params.ForEach(pair => body[pair.Key] = pair.Value);
        body[SignatureName] = Sign();
        return Encoding.UTF8.GetBytes(JsonHelper.ToJson(body));
    }

    private static bool IsNoPlainValue(KeyValuePair<string, object?> pair) =>
        pair.Value is not (int or uint or long or double or float or decimal or string or bool);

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
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }
}
