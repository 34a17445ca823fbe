namespace Corvella.Engine;

/// <summary>Whether an <see cref="HttpJob"/> is still running, or how it ended.</summary>
public enum HttpJobState
{
    /// <summary>The job is still running.</summary>
    Initial,

    /// <summary>The server has replied. The status may still be an error.</summary>
    Finished,
    Error,
    Aborted,

    /// <summary>No connection to the server could be made in time.</summary>
    ConnectionTimedOut,

    /// <summary>The whole exchange took longer than <see cref="HttpCall.TimeLimit"/>.</summary>
    TimedOut,
}
