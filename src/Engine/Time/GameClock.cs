namespace Corvella.Engine;

/// <summary>The clocks of the game: game time in fixed steps, and the wall clock.</summary>
public sealed class GameClock
{
    public const int StepsPerSecond = 60;
    public const float StepTime = 1f / StepsPerSecond;

    private readonly TimeProvider wall;
    private readonly long startedAt;

    public GameClock(TimeProvider? wall = null)
    {
        this.wall = wall ?? TimeProvider.System;
        startedAt = this.wall.GetTimestamp();
    }

    /// <summary>Game time of the present step, in seconds. The game makes 60 steps a second on every screen.</summary>
    public float Delta => UnscaledDelta * TimeScale;

    public float UnscaledDelta { get; private set; } = StepTime;

    /// <summary>Game time since the start.</summary>
    public double Time { get; private set; }

    public double UnscaledTime { get; private set; }

    public long FrameCount { get; private set; }

    /// <summary>1 is normal speed, 0 stands still.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds since the start by the wall clock.</summary>
    public double RealTime => wall.GetElapsedTime(startedAt).TotalSeconds;

    public DateTime UtcNow => wall.GetUtcNow().UtcDateTime;

    public DateTime Now => wall.GetLocalNow().DateTime;

    /// <summary>
    /// What has passed between two moments that <see cref="Now"/> gave, in ticks: the hour by which summer time moves the
    /// clock doesn't count.
    /// </summary>
    public TimeSpan Between(long from, long to) =>
        TimeSpan.FromTicks(long.CreateSaturating((Int128)to - from - OffsetAt(to).Ticks + OffsetAt(from).Ticks));

    internal void Advance()
    {
        FrameCount++;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
    }

    /// <summary>When summer time ends, clocks show an hour twice: what would be ahead of now was in the first.</summary>
    private TimeSpan OffsetAt(long localTicks)
    {
        DateTime time = new(Math.Clamp(localTicks, 0, DateTime.MaxValue.Ticks));
        TimeZoneInfo zone = wall.LocalTimeZone;
        return zone.IsAmbiguousTime(time) && time - zone.GetUtcOffset(time) > UtcNow
            ? zone.GetAmbiguousTimeOffsets(time).Max()
            : zone.GetUtcOffset(time);
    }
}
