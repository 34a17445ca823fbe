namespace Corvella.Payments;

/// <summary>The result of an identity check. The game doesn't use it: it doesn't check the player's identity.</summary>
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
