namespace Corvella.Payments;

/// <summary>How a check of identity was taken. The game doesn't use it: it asks nobody for papers.</summary>
public sealed class KYCCompleteResponse : Response
{
    public Data? data;

    /// <summary>How the identity check stands after it was handed in.</summary>
    public sealed class Data
    {
        public int status;
        public int kyc_status;
    }
}
