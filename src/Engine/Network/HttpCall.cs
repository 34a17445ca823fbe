using System.Text;

namespace Corvella.Engine;

/// <summary>What to ask of a server: a GET, or a POST when it has a body.</summary>
public sealed record HttpCall(string Address)
{
    public byte[]? Body { get; init; }

    /// <summary>Sent as it stands, with no character set added.</summary>
    public string? ContentType { get; init; }

    public IReadOnlyList<KeyValuePair<string, string>> Headers { get; init; } = [];

    /// <summary>Seconds for the whole exchange; the time in which the game sleeps doesn't count.</summary>
    public float TimeLimit { get; init; } = 15;

    /// <summary>A reply of more bytes than this is an error.</summary>
    public int SizeLimit { get; init; } = 8 << 20;

    public static HttpCall Post(string address, byte[] body, string contentType) =>
        new(address) { Body = body, ContentType = contentType };

    public static HttpCall PostForm(string address, IEnumerable<KeyValuePair<string, string>> fields) =>
        Post(address, Encoding.ASCII.GetBytes(WebAddress.Query(fields)), "application/x-www-form-urlencoded");

    /// <summary>A form with a file, which makes it one of several parts; one field comes after the file.</summary>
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
        form.CopyTo(body, null, CancellationToken.None);
        return Post(address, body.ToArray(), form.Headers.ContentType!.ToString());
    }

    /// <summary>Without query and body, which may hold secrets.</summary>
    public override string ToString() => $"{(Body is null ? "GET" : "POST")} {WebAddress.WithoutQuery(Address)}";
}
