namespace Corvella.Payments;

/// <summary>Reports that the player has finished an identity check. The game doesn't use this class.</summary>
public sealed class KYCCompleteRequest : HttpRequest
{
    public KYCCompleteRequest(string kycLevel, int authType, Action<Response>? onResult)
        : base("kyc/submit", onResult)
    {
        AddParam("kyc_level", kycLevel);
        AddParam("kyc_type", authType);
    }
}
