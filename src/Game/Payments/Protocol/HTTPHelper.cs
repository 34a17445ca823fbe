using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>Describes the errors of requests for the log.</summary>
public static class HTTPHelper
{
    public static bool IsSuccess(HttpReply reply) => reply.IsSuccess || reply.StatusCode == 304;

    public static string ToRequestErrorString(HttpJob job) =>
        $"result={job.State}, error={(job.Exception is { } error ? $"{error.Message}\n{error.StackTrace}" : "No Exception")}";

    public static string ToHTTPResponseErrorString(HttpReply reply) =>
        $"Request Successfully, but server error. Status Code: {reply.StatusCode}-{reply.StatusMessage}, Text: {ForLog(reply.Text)}";

    /// <summary>
    /// Returns a reply's text for the log. Players' logs get only its length, since it may contain the key to a payment
    /// page.
    /// </summary>
    public static string ForLog(string body) => ConfigBase.instance.debug ? body : $"({body.Length} characters)";
}
