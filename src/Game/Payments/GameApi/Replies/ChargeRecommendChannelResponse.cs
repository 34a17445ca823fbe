namespace Corvella.Payments;

/// <summary>The way to pay that suits the player. The game doesn't use this class.</summary>
public sealed class ChargeRecommendChannelResponse : Response
{
    public Data? data;

    /// <summary>The way to pay, and the fields of its form.</summary>
    public sealed class Data
    {
        public string? channel;
        public List<FormField>? fields;
    }
}
