namespace Corvella.Payments;

/// <summary>Asks for the payment centre's ways to pay. The game doesn't use this class.</summary>
public sealed class ChargeChannelPayCRequest(Action<Response>? onResult)
    : HttpRequest("payment/user/channel", onResult);
