namespace Corvella.Payments;

/// <summary>
/// What an order by card needs after its form. The game doesn't use it: cards are paid at the payment centre
/// (<see cref="LaunchCreditCardRequest"/>).
/// </summary>
public sealed class ChargeFormCommitResponse : ChargeCreateCreditResponse;
