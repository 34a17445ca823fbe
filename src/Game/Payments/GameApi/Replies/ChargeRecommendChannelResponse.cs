namespace Corvella.Payments;

/// <summary>The way to pay that suits the player.</summary>
public sealed class ChargeRecommendChannelResponse : Response
{
    public Data? data;

    public sealed class Data
    {
        public string? channel;
        public List<FormField>? fields;
    }
}
