namespace Corvella.Payments;

/// <summary>Hands in the form that a card payment has asked for.</summary>
public sealed class ChargeFormCommitRequest : HttpRequest
{
    public ChargeFormCommitRequest(Action<Response>? onResult)
        : base("charge/form/commit", onResult) => timeout = 150;
}
