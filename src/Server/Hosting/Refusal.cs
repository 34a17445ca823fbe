namespace Corvella.Server;

/// <summary>Ends a request with a status and a line that says why. The line never repeats what the caller sent.</summary>
public sealed class Refusal(string reason, int status = StatusCodes.Status400BadRequest)
    : BadHttpRequestException(reason, status)
{
    /// <summary>Answers our refusals and those of the web server, such as a body that is too long, alike.</summary>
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
