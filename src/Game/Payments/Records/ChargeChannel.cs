namespace Corvella.Payments;

/// <summary>A way to pay.</summary>
public sealed class ChargeChannel
{
    public string? name;
    public string? method;
    public string? merchant_id;
}
