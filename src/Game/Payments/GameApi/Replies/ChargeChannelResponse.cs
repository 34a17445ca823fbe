namespace Corvella.Payments;

/// <summary>
/// The ways to pay. The game doesn't use it: its three ways to pay are fixed (<see cref="Channels"/>).
/// </summary>
public sealed class ChargeChannelResponse : Response
{
    public List<ChargeChannel>? data;
}
