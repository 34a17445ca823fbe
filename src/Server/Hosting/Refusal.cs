namespace Corvella.Server;

/// <summary>Ends a request with a status and a reason. The reason never contains text from the caller.</summary>
public sealed class Refusal(string reason, int status = StatusCodes.Status400BadRequest)
    : BadHttpRequestException(reason, status)
{
    /// <summary>
    /// Answers the server's refusals, and in the same way those of the web framework, such as for a body that is too
    /// long.
    /// </summary>
    internal static async Task Tell(HttpContext context, RequestDelegate next)
    {
        try
        {
            await next(context);
        }
        catch (BadHttpRequestException refusal) when (!context.Response.HasStarted)
        {
            context.Response.StatusCode = refusal.StatusCode;
            context.Response.ContentType = "text/plain";
            await context.Response.WriteAsync(refusal.Message + "\n");
        }
    }
}
