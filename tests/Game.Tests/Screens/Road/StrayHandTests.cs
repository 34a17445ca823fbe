namespace Corvella.Game.Tests.Screens;

/// <summary>A hand that is still at play when a button comes up that costs something.</summary>
public sealed class StrayHandTests
{
    public static TheoryData<string> Spending { get; } = [.. StrayHand.Spending];

    /// <summary>The bench's "stray-hands" is the long run of this.</summary>
    [Theory]
    [MemberData(nameof(Spending))]
    public void It_spends_nothing(string button)
    {
        for (int seed = 0; seed < 4; seed++)
        {
            using StrayHand hand = new(seed);
            Assert.False(hand.Strays(button), $"seed {seed}");
        }
    }
}
