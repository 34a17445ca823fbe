using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>
/// Runs SQL statements, and compiles each statement only once. Values are passed as the parameters $1, $2 and so on,
/// never as part of the text.
/// </summary>
public sealed class Sql(SqliteConnection connection) : IDisposable
{
    private readonly Dictionary<string, SqliteCommand> compiled = [];

    /// <summary>Runs a statement, and returns how many rows it has changed.</summary>
    public int Run(string statement, params ReadOnlySpan<object?> values) => Bind(statement, values).ExecuteNonQuery();

    /// <summary>Returns the first row of a query, or default if there is none.</summary>
    public T? Find<T>(string statement, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using SqliteDataReader rows = Bind(statement, values).ExecuteReader();
        return rows.Read() ? read(rows) : default;
    }

    public void Dispose()
    {
        foreach (SqliteCommand command in compiled.Values)
        {
            command.Dispose();
        }

        connection.Dispose();
    }

    private SqliteCommand Bind(string statement, ReadOnlySpan<object?> values)
    {
        if (!compiled.TryGetValue(statement, out SqliteCommand? command))
        {
            command = new SqliteCommand(statement, connection);
            compiled[statement] = command;
            for (int i = 1; i <= values.Length; i++)
            {
                command.Parameters.Add(new SqliteParameter($"${i}", null));
            }
        }

        for (int i = 0; i < values.Length; i++)
        {
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        }

        return command;
    }
}
