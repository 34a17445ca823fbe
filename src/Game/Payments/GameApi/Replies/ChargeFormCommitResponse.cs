namespace Corvella.Payments;

/// <summary>
/// The next step of a card order after its form was sent. The game doesn't use it: cards are paid at the payment centre
/// (<see cref="LaunchCreditCardRequest"/>).
/// </summary>
public sealed class ChargeFormCommitResponse : ChargeCreateCreditResponse;
