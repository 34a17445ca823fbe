namespace Corvella.Payments;

/// <summary>The token for an identity check. The game doesn't use this class.</summary>
public sealed class KYCTokenResponse : Response
{
    public Data? data;

    /// <summary>The token that begins the identity check.</summary>
    public sealed class Data
    {
        public int status;
        public string? token;
    }
}
