namespace Pelloria.Platform;

/// <summary>
/// Fills tables with the rows that designers have written in "content/online/tables". If such a file has changed, its
/// rows are written again at the next start, but for counters that players have raised since.
/// </summary>
internal sealed class SeedRows(WorldOptions options) : IChore
{
    private readonly HashSet<string> done = new(StringComparer.Ordinal);

    public bool IsDue(string table, DateTime now) => !done.Contains(table);

    public void Reset() => done.Clear();

    public void Do(WorldFile file, string table, DateTime now)
    {
        done.Add(table);
        var path = Path.Combine(options.Content, "tables", table + ".json");
        if (!File.Exists(path))
            return;
        // A digest of the file is noted with its rows, which tells whether it has changed since.
        var noteName = $"rows {table}";
        var version = StableRandom.HashText(File.ReadAllText(path)).ToString("x");
        if (file.ExecuteScalar("SELECT value FROM meta WHERE name = @0", noteName) as string == version)
            return;

        var cloudTable = CloudTables.Find(table);
        var rows = ContentFiles.Entries(path, options.Log, entry => Checked(cloudTable, ContentFiles.ToRow(entry)));
        foreach (var row in rows)
            Put(file, cloudTable, row);
        file.Execute("INSERT OR REPLACE INTO meta (name, value) VALUES (@0, @1)", noteName, version);
    }

    private static Row Checked(CloudTable table, Row row)
    {
        foreach (var part in table.Keys)
            if (!row.TryGetValue(part.Name, out var value) || value.IsNumber != part.IsNumber || value.Text.Length == 0)
                throw new FormatException($"needs {part.Name}");
        return row;
    }

    private static void Put(WorldFile file, CloudTable table, Row row)
    {
        var old = WorldRows.Find(file, table.Name, row) ?? [];
        foreach (var (name, value) in row)
        {
            // Designers write a counter as 0, and players have raised it since. So no other number can be set back to 0
            // this way.
            var isCounter = value is { IsNumber: true, Text: "0" };
            if (!isCounter || !old.ContainsKey(name))
                old[name] = value;
        }

        WorldRows.Write(file, table.Name, old);
    }
}
