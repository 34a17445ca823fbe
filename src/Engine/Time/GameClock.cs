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

    /// <summary>Seconds of game time in the current step.</summary>
    public float Delta => UnscaledDelta * TimeScale;

    public float UnscaledDelta { get; private set; } = StepTime;

    /// <summary>Seconds of game time since the start.</summary>
    public double Time { get; private set; }

    public double UnscaledTime { get; private set; }

    public long FrameCount { get; private set; }

    /// <summary>The speed of the game time: 1 is normal, 0 stops it.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds since the start by the wall clock.</summary>
    public double RealTime => wall.GetElapsedTime(startedAt).TotalSeconds;

    public DateTime UtcNow => wall.GetUtcNow().UtcDateTime;

    public DateTime Now => wall.GetLocalNow().DateTime;

    /// <summary>
    /// Returns the time between two values of <see cref="Now"/>, given in ticks. Summer time may begin or end in
    /// between.
    /// </summary>
    public TimeSpan Between(long from, long to)
    {
        // Times from a damaged save may be any numbers, and their difference may be too large for a long.
        Int128 ticks = UtcTicks(to) - UtcTicks(from);
        return TimeSpan.FromTicks(long.CreateSaturating(ticks));
    }

    internal void Advance()
    {
        FrameCount++;
        UnscaledTime += UnscaledDelta;
        Time += Delta;
    }

    private Int128 UtcTicks(long localTicks) => (Int128)localTicks - OffsetAt(localTicks).Ticks;

    /// <summary>
    /// Returns the time zone's offset at a local time. When summer time ends, clocks show the same hour twice. Then the
    /// second time is meant, unless it is still in the future.
    /// </summary>
    private TimeSpan OffsetAt(long localTicks)
    {
        DateTime time = new(Math.Clamp(localTicks, 0, DateTime.MaxValue.Ticks));
        TimeZoneInfo zone = wall.LocalTimeZone;

        // For a time that comes twice, this is the second offset.
        TimeSpan offset = zone.GetUtcOffset(time);
        bool isSecondTimeInFuture = zone.IsAmbiguousTime(time) && time - offset > UtcNow;
        return isSecondTimeInFuture ? zone.GetAmbiguousTimeOffsets(time).Max() : offset;
    }
}
