namespace Corvella.Payments;

/// <summary>A way to pay. The game doesn't use it: its three ways to pay are fixed (<see cref="Channels"/>).</summary>
public sealed class ChargeChannel
{
    public string? name;
    public string? method;
    public string? merchant_id;
}
