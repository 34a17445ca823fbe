using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>The clock of the requests' time stamps: set once, it runs on whatever is done to the device's clock.</summary>
public static class ServerTimeTool
{
    /// <summary>A later time would soon outgrow a stamp.</summary>
    private const int LatestTime = int.MaxValue - (365 * 86400);

    /// <summary>In seconds; so long may the answer of a server take that always tells its time.</summary>
    private const int MostDelay = 60;

    private static readonly HostSlot<Mark> Server = new(static () => new Mark(0, 0));
    private static readonly HostSlot<Mark> Login = new(static () => new Mark(0, 0));

    /// <summary>Since 1970, UTC.</summary>
    public static double ServerTimeSpanSeconds => Server.Value!.Seconds + realDeltaTimeSinceStartup;

    /// <summary>Rounded, halves to even.</summary>
    public static int ServerTimeSpanSecondsInt32 => Convert.ToInt32(ServerTimeSpanSeconds);

    public static double realDeltaTimeSinceStartup => RealTime - Server.Value!.realtimeSinceStartup;

    public static double ServerLoginTimeSpanSeconds => Login.Value!.Seconds + realDeltaLoginTimeSinceStartup;

    public static double realDeltaLoginTimeSinceStartup => RealTime - Login.Value!.realtimeSinceStartup;

    /// <summary>In UTC, despite its name.</summary>
    public static DateTime ServerTimeToLocalDateTime => DateTime.UnixEpoch.AddSeconds(ServerTimeSpanSeconds);

    private static double RealTime => Host.Current.Clock.RealTime;

    public static void Set(double seconds) => Server.Value = new Mark(seconds, RealTime);

    /// <summary>
    /// Whether a server may have refused a request for its time: the device's clock may have been wrong at the start, and
    /// this one stands still while the computer sleeps.
    /// </summary>
    /// <param name="serverTime">What the server has told.</param>
    /// <param name="sentTime">The request's own, since the clock may have been set right meanwhile; that of now if null.</param>
    public static bool IsOff(long? serverTime, int? sentTime = null) =>
        serverTime is > 0 and < LatestTime
        && Math.Abs(serverTime.Value - (sentTime ?? ServerTimeSpanSeconds)) > MostDelay;

    /// <summary>
    /// The game doesn't use it: its requests are stamped by the server's time alone (<see cref="Set"/>).
    /// </summary>
    public static void SetLogin(double seconds) => Login.Value = new Mark(seconds, RealTime);

    public static DateTime TimeSpanToDateTime(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds).ToLocalTime();

    /// <summary>A time of the server, and when it was heard.</summary>
    private sealed record Mark(double Seconds, double realtimeSinceStartup);
}
