using Corvella.Window.Tests.Playing;

namespace Corvella.Window.Tests;

/// <summary>The dialogs round a level under the real pointer; the bench's "tours" plays each in both shapes of window.</summary>
public sealed class TourTests
{
    [Fact]
    public void Lives_and_moves_are_bought_until_the_coins_run_out() => Tours.Spending("540x960");
}
