namespace Corvella.Payments;

/// <summary>Creates an order that is paid on a payment page.</summary>
public sealed class ChargeCreateRequest : HttpRequest
{
    public const string Api = "charge/create/";

    public ChargeCreateRequest(string method, string channel, int chargeId, Action<Response>? onResult)
        : base(Api + method, onResult)
    {
        AddParam("name", channel);
        AddParam("charge_id", chargeId);
    }
}
