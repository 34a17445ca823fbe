using System.Text;

namespace Corvella.Engine;

/// <summary>A server's reply, successful or not.</summary>
public sealed record HttpReply(byte[] Body, int StatusCode = 200, string StatusMessage = "")
{
    public HttpReply(string text, int statusCode = 200)
        : this(Encoding.UTF8.GetBytes(text), statusCode) { }

    /// <summary>When the server replied, by the server's clock.</summary>
    public DateTimeOffset? Date { get; init; }

    public bool IsSuccess => StatusCode is >= 200 and < 300;

    public string Text => Encoding.UTF8.GetString(Body);
}
