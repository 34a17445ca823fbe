namespace Corvella.Payments;

/// <summary>Asks which way to pay suits the player. The game doesn't use this class.</summary>
public sealed class ChargeRecommendChannelRequest(Action<Response>? onResult)
    : HttpRequest("charge/recommend/channel", onResult);
