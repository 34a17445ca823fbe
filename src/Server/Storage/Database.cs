using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// The server's SQLite database. Its own thread runs pieces of work one after another, each completely or not at all. A
/// piece of work ends only when its changes are on the disk. All that wait share one flush, which makes this fast.
/// </summary>
public sealed class Database : IDisposable
{
    private const int LargestBatch = 256;

    private readonly BlockingCollection<Work> waiting = [];
    private readonly Sql sql;
    private readonly Thread thread;

    public Database(string file)
    {
        SqliteConnection connection = new(
            new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString()
        );
        connection.Open();
        sql = new Sql(connection);

        // Each changed page is a separate write to the disk, so a page is large enough for a player's whole progress.
        // The cache (in KiB) has space for the index of the ids too.
        sql.Run("PRAGMA page_size = 8192; PRAGMA cache_size = -32000");
        sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        thread = new Thread(Serve) { Name = "Database", IsBackground = true };
        thread.Start();
    }

    /// <summary>Creates missing tables. Called when the server starts.</summary>
    public void Define(string statements) => Run(sql => sql.Run(statements)).GetAwaiter().GetResult();

    /// <summary>Runs a piece of work on the database's thread. If it throws, it changes nothing.</summary>
    public async Task<T> Run<T>(Func<Sql, T> work)
    {
        Work queued = new(sql => work(sql));
        waiting.Add(queued);
        return (T)(await queued.Done.Task)!;
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        sql.Dispose();
    }

    private void Serve()
    {
        List<Work> batch = [];
        foreach (Work first in waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < LargestBatch && waiting.TryTake(out Work? next))
            {
                batch.Add(next);
            }

            Commit(batch);
            batch.Clear();
        }
    }

    private void Commit(List<Work> batch)
    {
        try
        {
            sql.Run("BEGIN IMMEDIATE");
            batch.ForEach(Try);
            sql.Run("COMMIT");
            batch.ForEach(static work => work.Answer());
        }
        catch (SqliteException error)
        {
            RollBack();
            batch.ForEach(work => work.Done.SetException(error));
        }
    }

    private void Try(Work work)
    {
        sql.Run("SAVEPOINT work");
        try
        {
            work.Result = work.Do(sql);
        }
        catch (Exception error)
        {
            work.Error = error;
            sql.Run("ROLLBACK TO work");
        }

        sql.Run("RELEASE work");
    }

    private void RollBack()
    {
        try
        {
            sql.Run("ROLLBACK");
        }
        catch (SqliteException)
        {
            // After some errors, such as a full disk, SQLite has rolled back by itself.
        }
    }

    /// <summary>A piece of work, and its result for the caller.</summary>
    private sealed class Work(Func<Sql, object?> work)
    {
        public Func<Sql, object?> Do => work;

        public TaskCompletionSource<object?> Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public object? Result { get; set; }

        public Exception? Error { get; set; }

        public void Answer() => _ = Error is null ? Done.TrySetResult(Result) : Done.TrySetException(Error);
    }
}
