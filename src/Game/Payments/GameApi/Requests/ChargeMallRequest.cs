namespace Corvella.Payments;

/// <summary>Asks for the packs on sale.</summary>
public sealed class ChargeMallRequest(Action<Response>? onResult) : HttpRequest("charge/mall", onResult);
