namespace Corvella.Payments;

/// <summary>The state of an identity check. The game doesn't use this class.</summary>
public sealed class KYCStatusResponse : Response
{
    public Data? data;

    /// <summary>The state of the identity check.</summary>
    public sealed class Data
    {
        public int status;
        public string? kyc_level;
    }
}
