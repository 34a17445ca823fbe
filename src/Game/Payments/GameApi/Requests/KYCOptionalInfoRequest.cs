namespace Corvella.Payments;

/// <summary>Asks what a voluntary check of identity needs and brings.</summary>
public sealed class KYCOptionalInfoRequest : HttpRequest
{
    public KYCOptionalInfoRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/info", onResult) => AddParam("kyc_level", kycLevel);
}
