using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// The server's one SQLite file. Pieces of work run one after another on a thread of their own, each whole or not at
/// all, and are answered only once they are on the disk. All that wait share one flush, which is what makes it fast.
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

        // Among many players each changed page is a write of its own to a far place of the disk, so a page has room for
        // a player's whole progress. The cache (in KiB) keeps the index of the ids beside the pages that pass through.
        sql.Run("PRAGMA page_size = 8192; PRAGMA cache_size = -32000");
        sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        thread = new Thread(Serve) { Name = "Database", IsBackground = true };
        thread.Start();
    }

    /// <summary>Makes the tables that aren't there yet; for the server's start.</summary>
    public void Define(string statements) => Run(sql => sql.Run(statements)).GetAwaiter().GetResult();

    /// <summary>Work that throws has changed nothing.</summary>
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
            // After some errors, a full disk among them, SQLite has done so itself.
        }
    }

    /// <summary>Something to do in the database, and its outcome for whoever waits.</summary>
    private sealed class Work(Func<Sql, object?> work)
    {
        public Func<Sql, object?> Do => work;

        public TaskCompletionSource<object?> Done { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public object? Result { get; set; }

        public Exception? Error { get; set; }

        public void Answer() => _ = Error is null ? Done.TrySetResult(Result) : Done.TrySetException(Error);
    }
}
