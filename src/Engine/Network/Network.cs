namespace Corvella.Engine;

/// <summary>Sends requests to servers. No step waits for a reply, and nothing leaves the machine unencrypted.</summary>
public abstract class Network
{
    private readonly List<HttpJob> running = [];

    /// <summary>Whether requests may succeed.</summary>
    public bool IsReachable { get; set; } = true;

    public HttpJob Send(HttpCall call)
    {
        HttpJob job = new(call);
        if (WebAddress.IsSafe(call.Address))
        {
            running.Add(job);
            Start(job);
        }
        else
        {
            job.End(HttpJobState.Error, new UriFormatException(WebAddress.Rule));
        }

        return job;
    }

    internal virtual void Step()
    {
        for (int i = running.Count - 1; i >= 0; i--)
        {
            HttpJob job = running[i];
            job.Age += GameClock.StepTime;
            if (job.Age >= job.Call.TimeLimit)
            {
                job.End(HttpJobState.TimedOut);
            }

            if (job.IsDone)
            {
                running.RemoveAt(i);
            }
        }
    }

    internal void AbortAll() => running.ForEach(static job => job.Abort());

    protected abstract void Start(HttpJob job);
}
