using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// One SQL table for each table of the cloud: key, range key, and the row as JSON. Indexes lie on parts of the JSON.
/// </summary>
internal static class WorldSchema
{
    private const int Version = 2;

    /// <summary>What the world keeps beside the cloud's tables.</summary>
    private static readonly string[] Own =
    [
        "CREATE TABLE IF NOT EXISTS meta (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS people (id TEXT PRIMARY KEY, name TEXT, picture TEXT, player TEXT) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS friends (neighbour INTEGER PRIMARY KEY, person TEXT, place INTEGER)",
        "CREATE TABLE IF NOT EXISTS requests (id TEXT PRIMARY KEY, sender TEXT, receiver TEXT, data TEXT, message TEXT, sent TEXT, gone INTEGER DEFAULT 0) WITHOUT ROWID",
        "CREATE INDEX IF NOT EXISTS requests_to ON requests (receiver)",
        "CREATE TABLE IF NOT EXISTS links (token TEXT PRIMARY KEY, purpose TEXT, address TEXT, made TEXT) WITHOUT ROWID",
    ];

    internal static void Prepare(WorldFile file)
    {
        var wanted = (long)(Version * 1000 + CloudTables.All.Count);
        if ((long)file.ExecuteScalar("PRAGMA user_version")! == wanted)
            return;
        file.Execute("BEGIN IMMEDIATE");
        foreach (var sql in Own)
            file.Execute(sql);
        foreach (var table in CloudTables.All.Values)
        {
            file.Execute(
                $"CREATE TABLE IF NOT EXISTS {Name(table.Name)} (k NOT NULL, r NOT NULL, row TEXT NOT NULL, PRIMARY KEY (k, r)) WITHOUT ROWID"
            );
            foreach (var index in table.Indexes)
                file.Execute(
                    $"CREATE INDEX IF NOT EXISTS {Name($"{table.Name} {index.Name}")} ON {Name(table.Name)} ({string.Join(", ", Parts(index).Select(Attribute))})"
                );
        }

        file.Execute($"PRAGMA user_version = {wanted.ToString(CultureInfo.InvariantCulture)}");
        file.Execute("COMMIT");
    }

    /// <summary>Tables with rows that are no JSON.</summary>
    internal static List<string> BrokenTables(WorldFile file)
    {
        var there = file.Query("SELECT name FROM sqlite_master WHERE type = 'table'", reader => reader.GetString(0));
        return
        [
            .. CloudTables.All.Keys.Where(table =>
                there.Contains(table)
                && (long)file.ExecuteScalar($"SELECT EXISTS (SELECT 1 FROM {Name(table)} WHERE NOT json_valid(row))")!
                    != 0
            ),
        ];
    }

    /// <returns>How many there were.</returns>
    internal static int DropBrokenRows(WorldFile file, string table)
    {
        file.Execute("BEGIN IMMEDIATE");
        // SQLite deletes no row that an index cannot read. The next Prepare makes the indexes again.
        foreach (var index in CloudTables.Find(table).Indexes)
            file.Execute($"DROP INDEX IF EXISTS {Name($"{table} {index.Name}")}");
        file.Execute("PRAGMA user_version = 0");
        var dropped = file.Execute($"DELETE FROM {Name(table)} WHERE NOT json_valid(row)");
        file.Execute("COMMIT");
        return dropped;
    }

    /// <summary>Names come from the list of tables only.</summary>
    internal static string Name(string name) => $"\"{name}\"";

    /// <summary>The same text as in the index, or the index would not be used.</summary>
    internal static string Attribute(KeyPart part) => $"json_extract(row, '$.\"{part.Name}\"')";

    private static IEnumerable<KeyPart> Parts(CloudIndex index) =>
        index.Range is null ? [index.Key] : [index.Key, index.Range];
}
