namespace Corvella.Payments;

/// <summary>
/// Asks which way to pay suits the player. The game doesn't use it: its three ways to pay are fixed
/// (<see cref="Channels"/>).
/// </summary>
public sealed class ChargeRecommendChannelRequest(Action<Response>? onResult)
    : HttpRequest("charge/recommend/channel", onResult);
