namespace Corvella.Payments;

/// <summary>Asks for the ways to pay.</summary>
public sealed class ChargeChannelRequest(Action<Response>? onResult) : HttpRequest("charge/channel", onResult);
