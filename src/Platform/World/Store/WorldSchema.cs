using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Makes the tables in the world's file. Each table of the cloud is an SQL table of three columns: "k" for the key, "r"
/// for the range key (empty in tables without one), and "row" for the whole row as JSON. Indexes lie on parts of the
/// JSON.
/// </summary>
internal static class WorldSchema
{
    internal const string KeyColumn = "k",
        RangeColumn = "r";

    /// <summary>
    /// To be raised when anything here changes, or the indexes of <see cref="CloudTables"/>: players' files get what is
    /// missing then.
    /// </summary>
    private const int Version = 2;

    /// <summary>What the world keeps beside the cloud's tables.</summary>
    private static readonly string[] Own =
    [
        "CREATE TABLE IF NOT EXISTS meta (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS people (id TEXT PRIMARY KEY, name TEXT, picture TEXT, player TEXT) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS friends (neighbour INTEGER PRIMARY KEY, person TEXT, place INTEGER)",
        "CREATE TABLE IF NOT EXISTS requests (id TEXT PRIMARY KEY, sender TEXT, receiver TEXT, data TEXT, "
            + "message TEXT, sent TEXT, gone INTEGER DEFAULT 0) WITHOUT ROWID",
        "CREATE INDEX IF NOT EXISTS requests_to ON requests (receiver)",
        "CREATE TABLE IF NOT EXISTS links (token TEXT PRIMARY KEY, purpose TEXT, address TEXT, made TEXT) WITHOUT ROWID",
    ];

    internal static void Prepare(WorldFile file)
    {
        // A new table of the cloud counts like a new version: 2035 stands for version 2 with 35 tables.
        var wanted = (long)(Version * 1000 + CloudTables.All.Count);
        var stored = (long)file.ExecuteScalar("PRAGMA user_version")!;
        if (stored == wanted)
            return;

        // If a step fails, WorldConnection closes the file, and none of them has happened.
        file.Execute("BEGIN IMMEDIATE");
        foreach (var sql in Own)
            file.Execute(sql);
        foreach (var table in CloudTables.All.Values)
            Make(file, table);
        file.Execute($"PRAGMA user_version = {wanted.ToString(CultureInfo.InvariantCulture)}");
        file.Execute("COMMIT");
    }

    private static void Make(WorldFile file, CloudTable table)
    {
        file.Execute(
            $"CREATE TABLE IF NOT EXISTS {QuoteName(table.Name)} ({KeyColumn} NOT NULL, {RangeColumn} NOT NULL, "
                + $"row TEXT NOT NULL, PRIMARY KEY ({KeyColumn}, {RangeColumn})) WITHOUT ROWID"
        );
        foreach (var index in table.Indexes)
        {
            var attributes = string.Join(", ", index.Keys.Select(Attribute));
            file.Execute(
                $"CREATE INDEX IF NOT EXISTS {IndexName(table, index)} ON {QuoteName(table.Name)} ({attributes})"
            );
        }
    }

    private static string IndexName(CloudTable table, CloudIndex index) => QuoteName($"{table.Name} {index.Name}");

    /// <summary>Tables with rows that are no JSON.</summary>
    internal static List<string> FindBrokenTables(WorldFile file)
    {
        var existing = file.Query("SELECT name FROM sqlite_master WHERE type = 'table'", reader => reader.GetString(0));
        return [.. CloudTables.All.Keys.Where(existing.Contains).Where(table => HasBrokenRows(file, table))];
    }

    private static bool HasBrokenRows(WorldFile file, string table) =>
        file.ExecuteScalar($"SELECT EXISTS (SELECT 1 FROM {QuoteName(table)} WHERE NOT json_valid(row))") is not 0L;

    /// <returns>How many there were.</returns>
    internal static int DropBrokenRows(WorldFile file, string table)
    {
        file.Execute("BEGIN IMMEDIATE");
        // SQLite deletes no row that an index cannot read.
        var cloudTable = CloudTables.Find(table);
        foreach (var index in cloudTable.Indexes)
            file.Execute($"DROP INDEX IF EXISTS {IndexName(cloudTable, index)}");
        // With a version that it does not know, Prepare makes the indexes again.
        file.Execute("PRAGMA user_version = 0");
        var dropped = file.Execute($"DELETE FROM {QuoteName(table)} WHERE NOT json_valid(row)");
        file.Execute("COMMIT");
        return dropped;
    }

    /// <summary>A table's name as SQL wants it. Names come from the list of tables only, never from players.</summary>
    internal static string QuoteName(string name) => $"\"{name}\"";

    /// <summary>
    /// An attribute of a row in SQL. SQLite uses an index only if a query has the very same text as the index.
    /// </summary>
    internal static string Attribute(KeyPart part) => $"json_extract(row, '$.\"{part.Name}\"')";
}
