namespace Corvella.Payments;

/// <summary>The way to pay that suits the player.</summary>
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
