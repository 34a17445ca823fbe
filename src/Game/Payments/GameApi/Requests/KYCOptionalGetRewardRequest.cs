namespace Corvella.Payments;

/// <summary>
/// Claims the reward for a voluntary check of identity. The game doesn't use it: it asks nobody for papers.
/// </summary>
public sealed class KYCOptionalGetRewardRequest : HttpRequest
{
    public KYCOptionalGetRewardRequest(string kycLevel, Action<Response>? onResult)
        : base("kyc/reward", onResult)
    {
        repeat = 3;
        AddParam("kyc_level", kycLevel);
    }
}
