namespace Corvella.Engine;

/// <summary>Checks and writes web addresses.</summary>
public static class WebAddress
{
    public const string Rule = "an address must begin with https://, or with http:// where it leads to this machine";

    public static bool IsSafe(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? uri)
        && (uri.Scheme == Uri.UriSchemeHttps || (uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback));

    /// <summary>Returns a query like "a=1&amp;b=2", with names and values escaped.</summary>
    public static string Query(IEnumerable<KeyValuePair<string, string>> fields) =>
        string.Join(
            '&',
            fields.Select(static field => $"{Uri.EscapeDataString(field.Key)}={Uri.EscapeDataString(field.Value)}")
        );

    /// <summary>Returns the address without the query, which may contain secrets, for the log.</summary>
    public static string WithoutQuery(string address) => address.Split('?', '#')[0];
}
