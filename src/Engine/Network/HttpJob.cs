namespace Corvella.Engine;

/// <summary>
/// A request that was sent. The sender checks in each step whether the request is done. The state changes only on the
/// game's thread.
/// </summary>
public sealed class HttpJob
{
    private readonly CancellationTokenSource cancellation = new();

    internal HttpJob(HttpCall call) => Call = call;

    public HttpCall Call { get; }

    public HttpJobState State { get; private set; }

    public bool IsDone => State != HttpJobState.Initial;

    /// <summary>How much of the reply has arrived, from 0 to 1.</summary>
    public float Progress { get; internal set; }

    /// <summary>The server's reply. Null unless the state is <see cref="HttpJobState.Finished"/>.</summary>
    public HttpReply? Reply { get; private set; }

    public Exception? Exception { get; private set; }

    /// <summary>Why the request failed; empty if it succeeded or is still running.</summary>
    public string Error =>
        !IsDone || Reply is { IsSuccess: true } ? ""
        : Reply is not null ? $"{Reply.StatusCode} {Reply.StatusMessage}".TrimEnd()
        : Exception?.Message ?? State.ToString();

    internal CancellationToken Cancellation => cancellation.Token;

    /// <summary>Seconds of game time since the request was sent.</summary>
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

            // The connection is closed on another thread, since this takes too long for a frame.
            _ = cancellation.CancelAsync();
        }
    }

    internal IOException TooLong() => new($"The reply is longer than {Call.SizeLimit} bytes.");
}
