namespace Corvella.Payments;

/// <summary>
/// Asks for the requirements and the reward of a voluntary identity check. The game doesn't use this class.
/// </summary>
public sealed class KYCOptionalInfoRequest : HttpRequest
{
    public KYCOptionalInfoRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/info", onResult) => AddParam("kyc_level", kycLevel);
}
