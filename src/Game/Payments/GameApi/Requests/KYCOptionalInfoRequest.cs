namespace Corvella.Payments;

/// <summary>
/// Asks what a voluntary check of identity needs and brings. The game doesn't use it: it asks nobody for papers.
/// </summary>
public sealed class KYCOptionalInfoRequest : HttpRequest
{
    public KYCOptionalInfoRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/info", onResult) => AddParam("kyc_level", kycLevel);
}
