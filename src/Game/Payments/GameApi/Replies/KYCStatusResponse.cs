namespace Corvella.Payments;

/// <summary>Where a check of identity stands.</summary>
public sealed class KYCStatusResponse : Response
{
    public Data? data;

    public sealed class Data
    {
        public int status;
        public string? kyc_level;
    }
}
