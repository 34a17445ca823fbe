namespace Corvella.Payments;

/// <summary>
/// Says that the player has finished an identity check. The game doesn't use it: it doesn't check the player's
/// identity.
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
