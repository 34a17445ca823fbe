namespace Corvella.Payments;

/// <summary>The payment centre's ways to pay. The game doesn't use this class.</summary>
public sealed class ChargeChannelPayCResponse : Response
{
    public Data? data;

    /// <summary>The ways to pay that the player may use.</summary>
    public sealed class Data
    {
        public List<string>? white_list;
        public Dictionary<string, List<string>>? channel_list;
    }

    public List<ChargeChannel> ToChargeChannels() =>
        [.. data?.channel_list?.Keys.Select(static key => new ChargeChannel { name = key }) ?? []];
}
