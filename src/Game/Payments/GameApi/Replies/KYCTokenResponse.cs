namespace Corvella.Payments;

/// <summary>The token for a check of identity. The game doesn't use it: it asks nobody for papers.</summary>
public sealed class KYCTokenResponse : Response
{
    public Data? data;

    /// <summary>The token with which an identity check is begun.</summary>
    public sealed class Data
    {
        public int status;
        public string? token;
    }
}
