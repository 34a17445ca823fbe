using Microsoft.Data.Sqlite;

namespace Corvella.Server.Tests;

/// <summary>Tests that confirmed database work is on the disk, and that an error affects no other work.</summary>
public sealed class DatabaseTests
{
    /// <summary>Checks SQLite's setting, since only a power cut would show the fault.</summary>
    [Fact]
    public async Task Database_work_is_confirmed_only_after_a_commit_to_the_disk()
    {
        const int Full = 2;
        using Database database = new(":memory:");
        database.Define(
            "CREATE TABLE links (n INTEGER PRIMARY KEY, next REFERENCES links DEFERRABLE INITIALLY DEFERRED)"
        );

        // Only the commit finds this error.
        await Assert.ThrowsAsync<SqliteException>(() =>
            database.Run(sql => sql.Run("INSERT INTO links VALUES (1, 2)"))
        );
        Assert.Equal(Full, await database.Run(sql => sql.Find("PRAGMA synchronous", row => row.GetInt32(0))));
    }

    [Fact]
    public async Task Failed_database_work_changes_nothing_and_does_not_affect_other_work()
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
