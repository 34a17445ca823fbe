namespace Corvella.Engine;

/// <summary>A call under way. Whoever sent it looks at it in each step; it ends once, on the game's own thread.</summary>
public sealed class HttpJob
{
    private readonly CancellationTokenSource unwanted = new();

    internal HttpJob(HttpCall call) => Call = call;

    public HttpCall Call { get; }

    public HttpJobState State { get; private set; }

    public bool IsDone => State != HttpJobState.Initial;

    /// <summary>How much of the reply has come, from 0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>Null unless the job is <see cref="HttpJobState.Finished"/>.</summary>
    public HttpReply? Reply { get; private set; }

    public Exception? Exception { get; private set; }

    /// <summary>Why there is no good reply; empty when there is one, or while one may still come.</summary>
    public string Error =>
        !IsDone || Reply is { IsSuccess: true } ? ""
        : Reply is not null ? $"{Reply.StatusCode} {Reply.StatusMessage}".TrimEnd()
        : Exception?.Message ?? State.ToString();

    internal CancellationToken Unwanted => unwanted.Token;

    internal float Age { get; set; }

    public void Abort() => End(HttpJobState.Aborted);

    internal void Finish(HttpReply reply)
    {
        if (reply.Body.Length > Call.SizeLimit)
        {
            End(HttpJobState.Error, TooLong());
        }
        else if (!IsDone)
        {
            State = HttpJobState.Finished;
            Reply = reply;
            Progress = 1;
        }
    }

    internal void End(HttpJobState state, Exception? exception = null)
    {
        if (!IsDone)
        {
            State = state;
            Exception = exception;

            // Closing a connection is no work for a frame.
            _ = unwanted.CancelAsync();
        }
    }

    internal IOException TooLong() => new($"The reply is longer than {Call.SizeLimit} bytes.");
}
