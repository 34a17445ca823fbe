namespace Corvella.Payments;

/// <summary>The token for a check of identity.</summary>
public sealed class KYCTokenResponse : Response
{
    public Data? data;

    public sealed class Data
    {
        public int status;
        public string? token;
    }
}
