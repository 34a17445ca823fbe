using System.Text;

namespace Corvella.Engine;

/// <summary>What a server answered, be it good or bad.</summary>
public sealed record HttpReply(byte[] Body, int StatusCode = 200, string StatusMessage = "")
{
    public HttpReply(string text, int statusCode = 200)
        : this(Encoding.UTF8.GetBytes(text), statusCode) { }

    /// <summary>When the server answered, by its own clock.</summary>
    public DateTimeOffset? Date { get; init; }

    public bool IsSuccess => StatusCode is >= 200 and < 300;

    public string Text => Encoding.UTF8.GetString(Body);
}
