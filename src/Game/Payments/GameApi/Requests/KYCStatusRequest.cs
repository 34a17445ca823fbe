namespace Corvella.Payments;

/// <summary>Asks for the state of an identity check. The game doesn't use this class.</summary>
public sealed class KYCStatusRequest : HttpRequest
{
    public KYCStatusRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/status", onResult) => AddParam("kyc_level", kycLevel);
}
