using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// The server's SQLite database. A thread of its own runs all pieces of work. Pieces that wait at the same time are
/// written to the disk together, which is much faster.
/// </summary>
public sealed class Database : IDisposable
{
    private const int MaxBatchSize = 256;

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

        // Each changed page is a separate write to the disk, so a page has space for a player's whole progress. The
        // cache of 32,000 KB has space for the index of the ids.
        sql.Run("PRAGMA page_size = 8192; PRAGMA cache_size = -32000");
        sql.Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL");
        thread = new Thread(RunAllWork) { Name = "Database", IsBackground = true };
        thread.Start();
    }

    /// <summary>Creates missing tables. Called when the server starts.</summary>
    public void Define(string statements) => Run(sql => sql.Run(statements)).GetAwaiter().GetResult();

    /// <summary>Runs a piece of work, and waits until it is on the disk. If it fails, it changes nothing.</summary>
    public async Task<T> Run<T>(Func<Sql, T> work)
    {
        // The lambda converts the result to object.
        Work queued = new(sql => work(sql));
        waiting.Add(queued);
        return (T)(await queued.Answer.Task)!;
    }

    public void Dispose()
    {
        waiting.CompleteAdding();
        thread.Join();
        sql.Dispose();
    }

    private void RunAllWork()
    {
        List<Work> batch = [];
        foreach (Work first in waiting.GetConsumingEnumerable())
        {
            batch.Add(first);
            while (batch.Count < MaxBatchSize && waiting.TryTake(out Work? next))
            {
                batch.Add(next);
            }

            RunBatch(batch);
            batch.Clear();
        }
    }

    private void RunBatch(List<Work> batch)
    {
        try
        {
            sql.Run("BEGIN IMMEDIATE");
            batch.ForEach(RunOne);
            sql.Run("COMMIT");
            batch.ForEach(static work => work.SendAnswer());
        }
        catch (SqliteException error)
        {
            RollBack();
            batch.ForEach(work => work.Answer.SetException(error));
        }
    }

    private void RunOne(Work work)
    {
        sql.Run("SAVEPOINT work");
        try
        {
            work.Result = work.Function(sql);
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

    private sealed class Work(Func<Sql, object?> function)
    {
        public Func<Sql, object?> Function => function;

        public TaskCompletionSource<object?> Answer { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public object? Result { get; set; }

        public Exception? Error { get; set; }

        public void SendAnswer()
        {
            if (Error is null)
            {
                Answer.TrySetResult(Result);
            }
            else
            {
                Answer.TrySetException(Error);
            }
        }
    }
}
