namespace Corvella.Engine;

/// <summary>How an <see cref="HttpJob"/> ended.</summary>
public enum HttpJobState
{
    /// <summary>It hasn't yet.</summary>
    Initial,

    /// <summary>The server answered, with whatever status.</summary>
    Finished,
    Error,
    Aborted,
    ConnectionTimedOut,
    TimedOut,
}
