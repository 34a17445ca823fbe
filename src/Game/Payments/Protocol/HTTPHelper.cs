using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>Describes the errors of requests for the log.</summary>
public static class HTTPHelper
{
    private const int NotModified = 304;

    public static bool IsSuccess(HttpReply reply) => reply.IsSuccess || reply.StatusCode == NotModified;

    /// <summary>Describes why a request got no reply.</summary>
    public static string ToRequestErrorString(HttpJob job)
    {
        string error = job.Exception is { } exception ? $"{exception.Message}\n{exception.StackTrace}" : "No Exception";
        return $"result={job.State}, error={error}";
    }

    /// <summary>Describes a reply whose HTTP status is an error.</summary>
    public static string ToHTTPResponseErrorString(HttpReply reply) =>
        $"Request Successfully, but server error. Status Code: {reply.StatusCode}-{reply.StatusMessage}, Text: {ForLog(reply.Text)}";

    /// <summary>
    /// Returns a reply's text for the log. Outside the debug mode, returns only its length, because the text may
    /// contain the key to a payment page.
    /// </summary>
    public static string ForLog(string body) => ConfigBase.instance.debug ? body : $"({body.Length} characters)";
}
