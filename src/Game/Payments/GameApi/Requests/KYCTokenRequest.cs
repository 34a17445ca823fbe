namespace Corvella.Payments;

/// <summary>Asks for a token for an identity check. The game doesn't use this class.</summary>
public sealed class KYCTokenRequest : HttpRequest
{
    public KYCTokenRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/token", onResult) => AddParam("kyc_level", kycLevel);
}
