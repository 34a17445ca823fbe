namespace Corvella.Server.Tests;

/// <summary>Whole games with people in front of them; the bench's "played-histories" is the long run.</summary>
public sealed class PlayedHistoryTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_plays_keeps_it_on_every_computer(int seed) => PlayedHistory.Run(seed);
}
