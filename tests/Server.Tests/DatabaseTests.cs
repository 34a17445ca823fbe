using Microsoft.Data.Sqlite;

namespace Corvella.Server.Tests;

/// <summary>Work is answered only when it is on the disk, and fails alone.</summary>
public sealed class DatabaseTests
{
    /// <summary>Killing the server can't show this: only a power cut loses what the system has not yet written.</summary>
    [Fact]
    public async Task Work_is_answered_only_after_a_commit_that_waits_for_the_disk()
    {
        const int Full = 2;
        using Database database = new(":memory:");
        database.Define(
            "CREATE TABLE links (n INTEGER PRIMARY KEY, next REFERENCES links DEFERRABLE INITIALLY DEFERRED)"
        );

        // This is found wrong only by the commit.
        await Assert.ThrowsAsync<SqliteException>(() =>
            database.Run(sql => sql.Run("INSERT INTO links VALUES (1, 2)"))
        );
        Assert.Equal(Full, await database.Run(sql => sql.Find("PRAGMA synchronous", row => row.GetInt32(0))));
    }

    [Fact]
    public async Task Work_that_fails_leaves_nothing_and_spares_the_work_beside_it()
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
