namespace Pelloria.Platform;

/// <summary>
/// Answers requests for the cloud's tables from the world's file on this machine. If the file turns out to be broken, a
/// request runs once more in the one that replaces it.
/// </summary>
internal sealed class WorldTables(World world) : ITables
{
    private const int DefaultPageSize = 1000;

    private int PageSize => world.Options.PageSize() is > 0 and var size ? size : DefaultPageSize;

    // ---- Reading ----

    public Task<Row?> Load(string table, Row key) =>
        Task.FromResult(world.Read(table, file => WorldRows.Find(file, table, key)));

    public Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        return Task.FromResult(world.Read(table, Run));

        Page Run(WorldFile file) => new WorldQuery(CloudTables.Find(table), index, key, from, PageSize).Run(file);
    }

    public Task<Page> Scan(string table, Row? from = null, params Test[] conditions)
    {
        return Task.FromResult(world.Read(table, Run));

        Page Run(WorldFile file) => new WorldScan(CloudTables.Find(table), from, conditions, PageSize).Run(file);
    }

    // ---- Writing whole rows ----

    public Task ReplaceRows(string table, IReadOnlyList<Row> rows)
    {
        world.Write(table, file =>
        {
            foreach (var row in rows)
                WorldRows.Write(file, table, row);
        });
        return Task.CompletedTask;
    }

    public Task Delete(string table, Row key)
    {
        world.Write(table, file => WorldRows.Delete(file, table, key));
        return Task.CompletedTask;
    }

    // ---- Changing rows ----

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        world.Write(table, file =>
        {
            var old = WorldRows.Find(file, table, row);
            Check(must, table, isThere: old is not null);
            WorldRows.Write(file, table, Merge(old ?? [], row));
        });
        return Task.CompletedTask;
    }

    private static void Check(Must must, string table, bool isThere)
    {
        if (must == Must.BeNew && isThere)
            throw new RequestFailedException(Outcome.ConditionFailed, $"{table}: the row is there already");
        if (must == Must.Exist && !isThere)
            throw new RequestFailedException(Outcome.ConditionFailed, $"{table}: there is no such row");
    }

    /// <summary>Writes new values over a row. Those that are none take their attribute away.</summary>
    private static Row Merge(Row row, Row newValues)
    {
        foreach (var (name, value) in newValues)
            if (value.IsNone)
                row.Remove(name);
            else
                row[name] = value;
        return row;
    }

    public Task Update(string table, Row key, Change[] changes, params Test[] conditions)
    {
        world.Write(table, file =>
        {
            var row = WorldRows.Find(file, table, key);
            if (!RowTests.PassesAll(row ?? [], conditions))
                throw new RequestFailedException(Outcome.ConditionFailed, $"{table}: a test failed");
            row ??= new Row(key);
            foreach (var change in changes)
                row[change.Name] = ValueAfter(change, row, table);
            WorldRows.Write(file, table, row);
        });
        return Task.CompletedTask;
    }

    /// <summary>
    /// What an attribute of the row is after a change: <see cref="ChangeKind"/> says how the kinds differ.
    /// </summary>
    private static Value ValueAfter(Change change, Row row, string table)
    {
        if (change.Kind == ChangeKind.Set)
            return change.Value;
        var isThere = row.TryGetValue(change.Name, out var old);
        if (isThere && !old.IsNumber)
            throw new RequestFailedException(Outcome.Refused, $"{table}: {change.Name} is no number");
        if (!isThere && change.Kind == ChangeKind.Increment)
            throw new RequestFailedException(Outcome.Refused, $"{table}: there is no {change.Name} to raise");
        // A number is added, to 0 if there is none.
        var before = isThere ? Numbers.Read(old.Text) : 0;
        return Value.Number(Numbers.Write(before + Numbers.Read(change.Value.Text)));
    }
}
