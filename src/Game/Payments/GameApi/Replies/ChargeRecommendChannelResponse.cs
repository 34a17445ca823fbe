namespace Corvella.Payments;

/// <summary>
/// The way to pay that suits the player. The game doesn't use it: its three ways to pay are fixed
/// (<see cref="Channels"/>).
/// </summary>
public sealed class ChargeRecommendChannelResponse : Response
{
    public Data? data;

    /// <summary>The recommended way of paying, with its fields.</summary>
    public sealed class Data
    {
        public string? channel;
        public List<FormField>? fields;
    }
}
