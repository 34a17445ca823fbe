using Corvella.Economy;
using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Game.Tests.Shop;

/// <summary>Each purchase is credited once, and its listeners hear of it.</summary>
public sealed class InAppBackendTests : IDisposable
{
    private readonly HeadlessHost host = new(seed: 1);
    private readonly StandInStore store = StandInStore.PutInScene();

    private static long Coins => VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins);

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_purchase_is_credited_once_for_its_token_but_consumed_each_time()
    {
        Ear ear = new();
        InAppBackend.instance!.AddListener(ear);
        IAPManager.IAPProduct pack = IAPManager.prod.Find(static pack => pack.prodID == "corvella.pack.pro")!;
        long before = Coins;

        store.Complete("corvella.pack.pro", "t1");
        store.Complete("corvella.pack.pro", "t1");

        Assert.Equal(before + pack.prodValue, Coins);
        Assert.Equal(
            pack.boosters[BoosterType.SeekingMissle],
            PlayerInventory.instance.OwnedCount(BoosterType.SeekingMissle)
        );
        Assert.Equal([true, false], ear.Heard);
        Assert.Equal(["consume t1", "consume t1"], store.Asked[1..]);
    }

    [Fact]
    public void What_failed_is_unknown_or_cannot_be_read_gives_nothing()
    {
        Ear ear = new();
        InAppBackend.instance!.AddListener(ear);
        long before = Coins;

        store.purchaseCanceled("corvella.pack.pro");
        store.Complete("nothing", "t1");
        store.purchaseCompleteJSON("{ broken");
        InAppBackend.instance.PurchaseItem("nothing");

        Assert.Equal(before, Coins);
        Assert.Equal([false, false, false], ear.Heard);
    }

    [Fact]
    public void A_listener_that_leaves_does_not_make_the_next_miss_the_news()
    {
        Ear second = new();
        InAppBackend.instance!.AddListener(new Ear { Leaves = true });
        InAppBackend.instance.AddListener(second);

        store.purchaseFailed("corvella.pack.pro");

        Assert.Single(second.Heard);
    }

    [Fact]
    public void The_store_starts_although_an_id_comes_twice_and_restores_once_it_is_up()
    {
        const OffersDB.ProductDefinition.ProductType Permanent = OffersDB.ProductDefinition.ProductType.Permanent;
        host.Assets.Put(
            "OffersDB",
            new OffersDB
            {
                products =
                [
                    new() { productID = "a" },
                    new() { productID = "a", productType = Permanent },
                    new() { productID = "b", productType = Permanent },
                    new(),
                ],
            }
        );

        _ = InAppBackend.instance;
        store.setupFinished("no");
        store.setupFinished("SUCCESS");

        Assert.Equal(["start a / b", "restore"], store.Asked);
    }

    /// <summary>Notes what it hears, and may leave while it does.</summary>
    private sealed class Ear : InAppBackend.Listener
    {
        public List<bool> Heard { get; } = [];

        public bool Leaves { get; init; }

        public void OnInitialized(InAppBackend.InitializeArguments arguments) { }

        public void OnPurchase(InAppBackend.PurchaseEventArguments arguments)
        {
            Heard.Add(arguments.isSuccess);
            if (Leaves)
            {
                InAppBackend.instance!.RemoveListener(this);
            }
        }
    }
}
