namespace Corvella.Payments;

/// <summary>The ways to pay.</summary>
public sealed class ChargeChannelResponse : Response
{
    public List<ChargeChannel>? data;
}
