namespace Corvella.Payments;

/// <summary>A way to pay. The game doesn't use this class.</summary>
public sealed class ChargeChannel
{
    public string? name;
    public string? method;
    public string? merchant_id;
}
