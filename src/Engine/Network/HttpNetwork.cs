namespace Corvella.Engine;

/// <summary>The real network. It works on other threads, and its code is only loaded with the first request.</summary>
public sealed class HttpNetwork(Host host) : Network
{
    protected override void Start(HttpJob job) => Task.Run(() => Run(job));

    private async Task Run(HttpJob job)
    {
        try
        {
            HttpReply reply = await HttpExchange.Run(job);
            host.Post(() => job.Finish(reply));
        }
        catch (Exception error)
        {
            bool isUnanswered = error.InnerException is TimeoutException;
            host.Post(() => job.End(isUnanswered ? HttpJobState.ConnectionTimedOut : HttpJobState.Error, error));
        }
    }
}
