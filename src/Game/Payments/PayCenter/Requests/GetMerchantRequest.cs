namespace Corvella.Payments;

/// <summary>Asks which merchant receives the payments. The game doesn't use this class.</summary>
public sealed class GetMerchantRequest : PayCenterRequest
{
    public GetMerchantRequest(string group, Action<string>? onResult)
        : base("pay/merchant", onResult)
    {
        AddParam("group", group);
        AddParam("version", FunctionDefine.Settings.buildCode);
    }
}
