namespace Corvella.Payments;

/// <summary>The requirements and the reward of a voluntary identity check. The game doesn't use this class.</summary>
public sealed class KYCOptionalInfoResponse : Response
{
    public Data? data;

    /// <summary>Whether an identity check is needed, and its reward.</summary>
    public sealed class Data
    {
        public string? token;
        public string? kyc_level;
        public int status;
        public int need_kyc;
        public int reward_bonus;
        public int kyc_type;
        public int kyc_source;
        public bool is_artificial;
    }
}
