namespace Corvella.Payments;

/// <summary>
/// Asks for a token to have the player's identity checked. The game doesn't use it: it asks nobody for papers.
/// </summary>
public sealed class KYCTokenRequest : HttpRequest
{
    public KYCTokenRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/token", onResult) => AddParam("kyc_level", kycLevel);
}
