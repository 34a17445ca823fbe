namespace Corvella.Payments;

/// <summary>
/// Says that a check of identity was gone through. The game doesn't use it: it asks nobody for papers.
/// </summary>
public sealed class KYCCompleteRequest : HttpRequest
{
    public KYCCompleteRequest(string kycLevel, int authType, Action<Response>? onResult)
        : base("kyc/submit", onResult)
    {
        AddParam("kyc_level", kycLevel);
        AddParam("kyc_type", authType);
    }
}
