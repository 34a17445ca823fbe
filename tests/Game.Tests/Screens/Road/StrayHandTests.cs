namespace Corvella.Game.Tests.Screens;

/// <summary>A player who plays on without noticing that a button that costs something has come up.</summary>
public sealed class StrayHandTests
{
    public static TheoryData<string> Spending { get; } = [.. StrayHand.Spending];

    /// <summary>The bench's "stray-hands" is a longer run of the same kind.</summary>
    [Theory]
    [MemberData(nameof(Spending))]
    public void A_player_who_has_not_noticed_a_new_button_spends_nothing(string button)
    {
        for (int seed = 0; seed < 4; seed++)
        {
            using StrayHand hand = new(seed);
            Assert.False(hand.Strays(button), $"seed {seed}");
        }
    }
}
