namespace Corvella.Payments;

/// <summary>What an order by card needs after its form.</summary>
public sealed class ChargeFormCommitResponse : ChargeCreateCreditResponse;
