namespace Corvella.Payments;

/// <summary>Claims the reward for a voluntary identity check. The game doesn't use this class.</summary>
public sealed class KYCOptionalGetRewardRequest : HttpRequest
{
    public KYCOptionalGetRewardRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/reward", onResult)
    {
        repeat = 3;
        AddParam("kyc_level", kycLevel);
    }
}
