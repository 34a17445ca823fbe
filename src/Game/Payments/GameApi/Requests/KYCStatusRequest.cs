namespace Corvella.Payments;

/// <summary>Asks where a check of identity stands. The game doesn't use it: it asks nobody for papers.</summary>
public sealed class KYCStatusRequest : HttpRequest
{
    public KYCStatusRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/status", onResult) => AddParam("kyc_level", kycLevel);
}
