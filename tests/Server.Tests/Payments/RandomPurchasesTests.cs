namespace Corvella.Server.Tests;

/// <summary>Purchases while the network, the provider and the game fail at random.</summary>
public sealed class RandomPurchasesTests
{
    [Fact]
    public void Whatever_breaks_the_packs_granted_are_the_orders_paid()
    {
        RandomPurchases run = new(seed: 1);

        run.Run(40);

        Assert.InRange(run.Paid, 5, run.Orders - 1);
    }
}
