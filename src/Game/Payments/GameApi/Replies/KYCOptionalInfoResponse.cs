namespace Corvella.Payments;

/// <summary>
/// What a voluntary check of identity needs and brings. The game doesn't use it: it asks nobody for papers.
/// </summary>
public sealed class KYCOptionalInfoResponse : Response
{
    public Data? data;

    /// <summary>Whether an identity check is wanted, and what it would bring.</summary>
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
