namespace Corvella.Payments;

/// <summary>Asks for the packs on sale. The game doesn't use this class.</summary>
public sealed class ChargeMallRequest(Action<Response>? onResult) : HttpRequest("charge/mall", onResult);
