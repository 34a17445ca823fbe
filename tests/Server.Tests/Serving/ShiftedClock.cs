namespace Corvella.Server.Tests;

/// <summary>A clock that the test can set to a wrong or later time.</summary>
/// <param name="right">The right time; null for the real time.</param>
public sealed class ShiftedClock(TimeProvider? right = null) : TimeProvider
{
    public TimeSpan Shift { get; set; }

    public override DateTimeOffset GetUtcNow() => (right ?? System).GetUtcNow() + Shift;
}
