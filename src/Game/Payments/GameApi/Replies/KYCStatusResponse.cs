namespace Corvella.Payments;

/// <summary>Where a check of identity stands. The game doesn't use it: it asks nobody for papers.</summary>
public sealed class KYCStatusResponse : Response
{
    public Data? data;

    /// <summary>How far the identity check has come.</summary>
    public sealed class Data
    {
        public int status;
        public string? kyc_level;
    }
}
