namespace Corvella.Server.Tests;

/// <summary>A clock that is wrong, or that the test moves on.</summary>
/// <param name="right">What it should show; the real time if null.</param>
public sealed class ShiftedClock(TimeProvider? right = null) : TimeProvider
{
    public TimeSpan Shift { get; set; }

    public override DateTimeOffset GetUtcNow() => (right ?? System).GetUtcNow() + Shift;
}
