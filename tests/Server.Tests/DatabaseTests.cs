namespace Corvella.Server.Tests;

public sealed class DatabaseTests
{
    [Fact]
    public async Task WorkThatFailsLeavesNothingAndSparesTheWorkBesideIt()
    {
        using Database database = new(":memory:");
        database.Define("CREATE TABLE numbers (n INTEGER)");

        Task<int>[] works =
        [
            .. Enumerable
                .Range(0, 100)
                .Select(n =>
                    database.Run(sql =>
                    {
                        sql.Run("INSERT INTO numbers VALUES ($1)", n);
                        return n % 2 == 0 ? n : throw new Refusal("odd");
                    })
                ),
        ];

        await Assert.ThrowsAsync<Refusal>(() => Task.WhenAll(works));
        Assert.Equal(50, works.Count(work => work.IsCompletedSuccessfully));
        Assert.Equal(2450, await database.Run(sql => sql.Find("SELECT sum(n) FROM numbers", row => row.GetInt32(0))));
    }
}
