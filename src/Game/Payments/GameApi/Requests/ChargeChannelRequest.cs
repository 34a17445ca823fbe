namespace Corvella.Payments;

/// <summary>
/// Asks for the ways to pay. The game doesn't use it: its three ways to pay are fixed (<see cref="Channels"/>).
/// </summary>
public sealed class ChargeChannelRequest(Action<Response>? onResult) : HttpRequest("charge/channel", onResult);
