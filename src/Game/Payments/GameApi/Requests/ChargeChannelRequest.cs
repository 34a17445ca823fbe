namespace Corvella.Payments;

/// <summary>Asks for the ways to pay. The game doesn't use this class.</summary>
public sealed class ChargeChannelRequest(Action<Response>? onResult) : HttpRequest("charge/channel", onResult);
