namespace Corvella.Payments;

/// <summary>The token for a check of identity.</summary>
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
