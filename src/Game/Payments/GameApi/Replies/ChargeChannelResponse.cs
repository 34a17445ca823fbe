namespace Corvella.Payments;

/// <summary>The ways to pay. The game doesn't use this class.</summary>
public sealed class ChargeChannelResponse : Response
{
    public List<ChargeChannel>? data;
}
