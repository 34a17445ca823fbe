namespace Corvella.Payments;

/// <summary>The token for an identity check. The game doesn't use it: it doesn't check the player's identity.</summary>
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
