using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// The open SQLite file in which the <see cref="World"/> on this machine keeps everything but letters. For one thread
/// at a time.
/// </summary>
internal sealed class WorldFile : IDisposable
{
    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = new(StringComparer.Ordinal);

    internal WorldFile(SqliteConnection connection, bool isReadOnly)
    {
        this.connection = connection;
        IsReadOnly = isReadOnly;
    }

    /// <summary>What is written now would be lost: the real file cannot be written.</summary>
    internal bool IsReadOnly { get; }

    internal SqliteConnection Connection => connection;

    /// <summary>Values go as parameters @0, @1 ...</summary>
    internal int Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    internal object? ExecuteScalar(string sql, params ReadOnlySpan<object?> values) =>
        Prepare(sql, values).ExecuteScalar() is var found && found is DBNull ? null : found;

    internal List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        var found = new List<T>();
        using var reader = Prepare(sql, values).ExecuteReader();
        while (reader.Read())
            found.Add(read(reader));
        return found;
    }

    /// <summary>Makes a command once for each SQL text, which always comes with as many values.</summary>
    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (var i = 0; i < values.Length; i++)
                command.Parameters.Add(new SqliteParameter($"@{i}", null));
            commands[sql] = command;
        }

        for (var i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    public void Dispose()
    {
        foreach (var command in commands.Values)
            command.Dispose();
        connection.Dispose();
    }
}
