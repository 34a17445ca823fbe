namespace Corvella.Payments;

/// <summary>The identity check that an order waits for. The game doesn't use this class.</summary>
public sealed class KycInfo
{
    public string? kyc_level;
    public int status;
    public int need_kyc;
    public string? token;
    public int kyc_source;
    public bool is_artificial;
}
