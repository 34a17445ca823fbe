namespace Corvella.Server.Tests;

/// <summary>Simulates people who play on several computers. "played-histories" in the bench runs longer.</summary>
public sealed class PlayedHistoryTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Players_keep_their_progress_on_every_computer(int seed) => PlayedHistory.Run(seed);
}
