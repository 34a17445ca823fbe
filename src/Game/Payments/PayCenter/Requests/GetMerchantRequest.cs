namespace Corvella.Payments;

/// <summary>
/// Asks which merchant takes the payments of this build. The game doesn't use it: no screen shows the merchant.
/// </summary>
public sealed class GetMerchantRequest : PayCenterRequest
{
    public GetMerchantRequest(string group, Action<string>? onResult)
        : base("pay/merchant", onResult)
    {
        AddParam("group", group);
        AddParam("version", FunctionDefine.Settings.buildCode);
    }
}
