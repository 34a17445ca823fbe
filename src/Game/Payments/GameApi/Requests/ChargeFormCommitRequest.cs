namespace Corvella.Payments;

/// <summary>Sends the form for a card payment. The game doesn't use this class.</summary>
public sealed class ChargeFormCommitRequest : HttpRequest
{
    public ChargeFormCommitRequest(Action<Response>? onResult)
        : base("charge/form/commit", onResult) => timeout = 150;
}
