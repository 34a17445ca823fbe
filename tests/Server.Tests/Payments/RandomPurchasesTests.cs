namespace Corvella.Server.Tests;

/// <summary>Purchases while the network, the provider and the game fail at random.</summary>
public sealed class RandomPurchasesTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whatever_breaks_the_packs_granted_are_the_orders_paid(bool isForeign)
    {
        RandomPurchases run = new(seed: 1, isForeign);

        run.Run(40);

        Assert.InRange(run.Paid, 5, run.Orders - 1);
    }
}
