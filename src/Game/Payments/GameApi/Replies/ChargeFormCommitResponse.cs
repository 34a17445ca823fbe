namespace Corvella.Payments;

/// <summary>The next step of a card payment after its form was sent. The game doesn't use this class.</summary>
public sealed class ChargeFormCommitResponse : ChargeCreateCreditResponse;
