using Microsoft.Data.Sqlite;

namespace Corvella.Server;

/// <summary>Runs statements, each compiled once. Values stand in them as $1, $2 and so on, never as text.</summary>
public sealed class Sql(SqliteConnection connection) : IDisposable
{
    private readonly Dictionary<string, SqliteCommand> compiled = [];

    /// <summary>Returns how many rows it changed.</summary>
    public int Run(string statement, params ReadOnlySpan<object?> values) => Bind(statement, values).ExecuteNonQuery();

    /// <summary>The first row found, or the default when there is none.</summary>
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
            command = compiled[statement] = new SqliteCommand(statement, connection);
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
