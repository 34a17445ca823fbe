namespace Corvella.Payments;

/// <summary>
/// Sends the form that a card payment needs. The game doesn't use it: cards are paid at the payment centre
/// (<see cref="LaunchCreditCardRequest"/>).
/// </summary>
public sealed class ChargeFormCommitRequest : HttpRequest
{
    public ChargeFormCommitRequest(Action<Response>? onResult)
        : base("charge/form/commit", onResult) => timeout = 150;
}
