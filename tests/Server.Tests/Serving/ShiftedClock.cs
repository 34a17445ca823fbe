namespace Corvella.Server.Tests;

/// <summary>A clock that is wrong, or that the test moves on.</summary>
public sealed class ShiftedClock : TimeProvider
{
    public TimeSpan Shift { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Shift;
}
