namespace Corvella.Server;

/// <summary>Ends a request with a status and a reason. The reason never contains text from the caller.</summary>
public sealed class Refusal(string reason, int status = StatusCodes.Status400BadRequest)
    : BadHttpRequestException(reason, status)
{
    /// <summary>
    /// Tells the caller why a request was refused. Some requests are refused by the web framework, for example if their
    /// body is too long.
    /// </summary>
    internal static async Task Answer(HttpContext context, RequestDelegate next)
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
