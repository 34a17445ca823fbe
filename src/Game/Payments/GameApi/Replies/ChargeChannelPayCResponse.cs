namespace Corvella.Payments;

/// <summary>
/// The payment centre's ways to pay. The game doesn't use it: its three ways to pay are fixed (<see cref="Channels"/>).
/// </summary>
public sealed class ChargeChannelPayCResponse : Response
{
    public Data? data;

    /// <summary>The ways of paying that are open to the player.</summary>
    public sealed class Data
    {
        public List<string>? white_list;
        public Dictionary<string, List<string>>? channel_list;
    }

    public List<ChargeChannel> ToChargeChannels() =>
        [.. data?.channel_list?.Keys.Select(static key => new ChargeChannel { name = key }) ?? []];
}
