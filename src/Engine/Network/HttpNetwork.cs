namespace Corvella.Engine;

/// <summary>The real network. Requests run on other threads.</summary>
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
            bool couldNotConnect = error.InnerException is TimeoutException;
            HttpJobState state = couldNotConnect ? HttpJobState.ConnectionTimedOut : HttpJobState.Error;
            host.Post(() => job.End(state, error));
        }
    }
}
