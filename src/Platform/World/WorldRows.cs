namespace Pelloria.Platform;

/// <summary>
/// Finds and writes single rows of the cloud's tables in the world's file, for requests and for what the world does by
/// itself.
/// </summary>
internal static class WorldRows
{
    private const string KeyColumn = WorldSchema.KeyColumn,
        RangeColumn = WorldSchema.RangeColumn;

    /// <param name="key">The row's key; it may have other attributes, too.</param>
    internal static Row? Find(WorldFile file, string table, Row key)
    {
        var cloudTable = CloudTables.Find(table);
        var found = file.ExecuteScalar(
            $"SELECT row FROM {WorldSchema.QuoteName(table)} WHERE {KeyColumn} = @0 AND {RangeColumn} = @1",
            KeyOf(cloudTable, key),
            RangeOf(cloudTable, key)
        );
        return found is string text ? RowJson.Read(text) : null;
    }

    /// <summary>Puts a row in the place of the one with its key, if there is one.</summary>
    internal static void Write(WorldFile file, string table, Row row)
    {
        var cloudTable = CloudTables.Find(table);
        file.Execute(
            $"""
            INSERT INTO {WorldSchema.QuoteName(table)} ({KeyColumn}, {RangeColumn}, row) VALUES (@0, @1, @2)
            ON CONFLICT ({KeyColumn}, {RangeColumn}) DO UPDATE SET row = excluded.row
            """,
            KeyOf(cloudTable, row),
            RangeOf(cloudTable, row),
            RowJson.Write(row)
        );
    }

    internal static void Delete(WorldFile file, string table, Row key)
    {
        var cloudTable = CloudTables.Find(table);
        file.Execute(
            $"DELETE FROM {WorldSchema.QuoteName(table)} WHERE {KeyColumn} = @0 AND {RangeColumn} = @1",
            KeyOf(cloudTable, key),
            RangeOf(cloudTable, key)
        );
    }

    // ---- Keys as the file holds them ----

    internal static object KeyOf(CloudTable table, Row row) => ToSql(row[table.Key.Name]);

    /// <summary>Empty for tables without a range key.</summary>
    internal static object RangeOf(CloudTable table, Row row) =>
        table.Range is null ? "" : ToSql(row[table.Range.Name]);

    /// <summary>Whole numbers are written as floating ones, because they are in all older files.</summary>
    internal static object ToSql(Value value) => value.IsNumber ? (double)Numbers.Read(value.Text) : value.Text;
}
