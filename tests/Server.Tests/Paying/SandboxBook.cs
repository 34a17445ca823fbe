using Corvella.Economy;
using Corvella.Persistence;
using Microsoft.Data.Sqlite;
using VxMatch3;

namespace Corvella.Server.Tests;

/// <summary>Reads the orders from a server's database, and compares them with the player's packs.</summary>
public static class SandboxBook
{
    /// <summary>Products with different prices, since the database has only the price of a paid pack.</summary>
    public static readonly string[] Products =
    [
        "corvella.coins.500",
        "corvella.pack.starter",
        "corvella.pack.apprentice",
        "corvella.coins.3200",
        "corvella.pack.pro",
    ];

    /// <summary>Returns the amounts of the paid orders in cents.</summary>
    public static List<long> Paid(string serverFolder) =>
        Select<long>(serverFolder, "SELECT cents FROM orders WHERE state = 3");

    /// <summary>Returns the tokens of the payment pages of all pending orders.</summary>
    public static List<string> Pending(string serverFolder) =>
        Select<string>(serverFolder, "SELECT page_token FROM orders WHERE state = 1");

    public static long Orders(string serverFolder) => Select<long>(serverFolder, "SELECT count(*) FROM orders")[0];

    /// <summary>Throws an exception unless the player has exactly the paid packs, and the other coins.</summary>
    public static void Check(string serverFolder, long otherCoins)
    {
        List<OffersDB.OfferConfig> paid =
        [
            .. Paid(serverFolder).SelectMany(static cents => ProductOf(cents).offer.config),
        ];
        (long Coins, long Bombs) owed = (
            otherCoins + paid.Sum(static entry => (long)entry.price.cost),
            paid.Where(static entry => entry.boosterType == BoosterType.BombBooster).Sum(static entry => entry.count)
        );
        (long Coins, long Bombs) owned = (
            VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins),
            PlayerInventory.instance.OwnedCount(BoosterType.BombBooster)
        );
        if (owed != owned)
        {
            throw new InvalidOperationException($"Coins and bombs should be {owed}, but are {owned}.");
        }
    }

    private static OffersDB.ProductDefinition ProductOf(long cents) =>
        Products
            .Select(static id => OffersDB.instance!.GetProduct(id)!)
            .Single(product => (decimal)product.priceValue * 100 == cents);

    private static List<T> Select<T>(string serverFolder, string query)
    {
        using SqliteConnection book = new(
            $"Data Source={Path.Combine(serverFolder, "corvella.db")};Mode=ReadOnly;Pooling=False"
        );
        book.Open();
        using SqliteCommand command = new(query, book);
        using SqliteDataReader rows = command.ExecuteReader();
        return [.. rows.Cast<System.Data.IDataRecord>().Select(static row => (T)row[0])];
    }
}
