namespace Corvella.Payments;

/// <summary>Asks where a check of identity stands.</summary>
public sealed class KYCStatusRequest : HttpRequest
{
    public KYCStatusRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/status", onResult) => AddParam("kyc_level", kycLevel);
}
