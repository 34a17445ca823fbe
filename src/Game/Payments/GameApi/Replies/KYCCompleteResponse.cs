namespace Corvella.Payments;

/// <summary>The result of an identity check. The game doesn't use this class.</summary>
public sealed class KYCCompleteResponse : Response
{
    public Data? data;

    /// <summary>The state of the identity check.</summary>
    public sealed class Data
    {
        public int status;
        public int kyc_status;
    }
}
