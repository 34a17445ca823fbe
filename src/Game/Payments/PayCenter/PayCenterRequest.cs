using System.Security.Cryptography;
using System.Text;
using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>A request to the payment centre. All its attempts carry one nonce, each a time and a signature of its own.</summary>
public abstract class PayCenterRequest : PaymentRequest
{
    public const int defTimeOut = 30;

    private const string nonceChars = "abcdefghijklmnopqrstuvwxyz0123456789";

    private readonly int ofEveryRequest;

    protected PayCenterRequest(string api, Action<string>? onResult)
        : base(api)
    {
        OnResult = onResult;
        (repeat, repeatSpace, timeout) = (5, 1, defTimeOut);
        AddParam("nonce", RandomNumberGenerator.GetString(nonceChars, 16));
        AddParam("app_key", FunctionDefine.Settings.payCenterAppKey);
        AddParam("app_user_id", HelperFuncs.GetUserId());
        ofEveryRequest = Params.Count;
    }

    public override string? waitName
    {
        get => base.waitName;
        set => base.waitName = value is null ? null : "PayC_" + value;
    }

    /// <summary>Hears the reply.</summary>
    public Action<string>? OnResult { get; set; }

    public bool Post() => PayCenterHttpManager.Post(this);

    public bool Get() => PayCenterHttpManager.Get(this);

    /// <summary>What every launch says of its charge, before what only its own channel wants to know.</summary>
    public void AddCharge(DepositChargeData charge) =>
        Params.InsertRange(
            ofEveryRequest,
            [
                new("app_order_id", charge.app_order_id),
                new("amount", charge.amount),
                new("callback_url", charge.call_back_url),
                new("currency", charge.currency),
            ]
        );

    /// <summary>
    /// The centre's own refusal has a code, or is one of HTTP's. After anything else it may have taken the request, also
    /// after a 4xx that tells of haste, delay or a conflict.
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
