namespace Corvella.Payments;

/// <summary>A script in Base64 for the payment pages whose address contains <see cref="sub_string"/>.</summary>
public sealed class JavaScript
{
    public string? sub_string;
    public string? script;
}
