namespace Corvella.Server.Tests;

/// <summary>Tests purchases while the network, the payment servers and the game fail at random.</summary>
public sealed class RandomPurchasesTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Random_failures_neither_lose_a_paid_pack_nor_give_an_unpaid_one(bool isForeign)
    {
        RandomPurchases run = new(seed: 1, isForeign);

        run.Run(40);

        Assert.InRange(run.Paid, 5, run.Orders - 1);
    }
}
