namespace Corvella.Payments;

/// <summary>Asks for the packs on sale. The game doesn't use it: it sells what `OffersDB` lists.</summary>
public sealed class ChargeMallRequest(Action<Response>? onResult) : HttpRequest("charge/mall", onResult);
