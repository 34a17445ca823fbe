namespace Corvella.Payments;

/// <summary>Creates an order that is paid at the payment centre. The game doesn't use this class.</summary>
public sealed class CraeteOrderPayCRequest : HttpRequest
{
    public CraeteOrderPayCRequest(string name, int chargeId, int useChannelRecommend, Action<Response>? onResult)
        : base("payment/order", onResult)
    {
        AddParam("name", name);
        AddParam("charge_id", chargeId);
        AddParam("use_channel_recommend", useChannelRecommend);
        AddParam("session_id", HelperFuncs.CreateRandomIds(32));
    }
}
