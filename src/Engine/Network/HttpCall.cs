using System.Text;

namespace Corvella.Engine;

/// <summary>A request to a server: a POST if it has a body, else a GET.</summary>
public sealed record HttpCall(string Address)
{
    public byte[]? Body { get; init; }

    /// <summary>The value of the Content-Type header.</summary>
    public string? ContentType { get; init; }

    public IReadOnlyList<KeyValuePair<string, string>> Headers { get; init; } = [];

    /// <summary>The most seconds for the whole exchange. Pauses of the game don't count.</summary>
    public float TimeLimit { get; init; } = 15;

    /// <summary>The most bytes that the reply may have.</summary>
    public int SizeLimit { get; init; } = 8 * 1024 * 1024;

    public static HttpCall Post(string address, byte[] body, string contentType) =>
        new(address) { Body = body, ContentType = contentType };

    public static HttpCall PostForm(string address, IEnumerable<KeyValuePair<string, string>> fields) =>
        Post(address, Encoding.ASCII.GetBytes(WebAddress.Query(fields)), "application/x-www-form-urlencoded");

    /// <summary>Creates a POST of a form with a file, as multipart data. The last field follows the file.</summary>
    public static HttpCall PostForm(
        string address,
        IEnumerable<KeyValuePair<string, string>> fields,
        (string Field, string Name, byte[] Content) file,
        KeyValuePair<string, string> last
    )
    {
        using MultipartFormDataContent form = [];
        foreach ((string name, string value) in fields)
        {
            form.Add(new StringContent(value), name);
        }

        form.Add(new ByteArrayContent(file.Content), file.Field, file.Name);
        form.Add(new StringContent(last.Value), last.Key);
        using MemoryStream body = new();
        form.CopyTo(body, context: null, CancellationToken.None);
        return Post(address, body.ToArray(), form.Headers.ContentType!.ToString());
    }

    /// <summary>Leaves out the query and the body, which may contain secrets.</summary>
    public override string ToString() => $"{(Body is null ? "GET" : "POST")} {WebAddress.WithoutQuery(Address)}";
}
