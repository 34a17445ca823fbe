namespace Corvella.Payments;

/// <summary>A script, as Base64, for the payment pages whose address holds a fragment.</summary>
public sealed class JavaScript
{
    public string? sub_string;
    public string? script;
}
