namespace Corvella.Engine;

/// <summary>Checks and writes web addresses.</summary>
public static class WebAddress
{
    /// <summary>The rule of <see cref="IsSafe"/>, for error messages.</summary>
    public const string Rule = "an address must begin with https://, or with http:// where it leads to this machine";

    /// <summary>Whether all traffic with an address is encrypted or stays on this machine.</summary>
    public static bool IsSafe(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri))
        {
            return false;
        }

        bool isLocal = uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback;
        return uri.Scheme == Uri.UriSchemeHttps || isLocal;
    }

    /// <summary>Returns a query like "a=1&amp;b=2", with names and values escaped.</summary>
    public static string Query(IEnumerable<KeyValuePair<string, string>> fields) =>
        string.Join(
            '&',
            fields.Select(static field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}")
        );

    /// <summary>Returns the address without the query, which may contain secrets, for the log.</summary>
    public static string WithoutQuery(string address) => address.Split('?', '#')[0];
}
