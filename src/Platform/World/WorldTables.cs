using System.Globalization;

namespace Pelloria.Platform;

/// <summary>Answers requests for the cloud's tables from the world's file on this machine.</summary>
internal sealed class WorldTables(World world) : ITables
{
    private const int UsualPage = 1000;

    private int PageSize => world.Options.PageSize() is > 0 and var size ? size : UsualPage;

    public Task<Row?> Load(string table, Row key) => Read(table, (file, cloudTable) => Find(file, cloudTable, key));

    public Task Save(string table, Row row, Must must = Must.Nothing) => Write(table, (file, cloudTable) =>
        {
            var old = Find(file, cloudTable, row);
            Check(must, table, isThere: old is not null);
            Write(file, cloudTable, Merge(old ?? [], row));
        });

    private static void Check(Must must, string table, bool isThere)
    {
        if (must == Must.BeNew && isThere)
            throw new NotDoneException(Outcome.ConditionFailed, $"{table}: the row is there already");
        if (must == Must.Exist && !isThere)
            throw new NotDoneException(Outcome.ConditionFailed, $"{table}: there is no such row");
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

    public Task Put(string table, IReadOnlyList<Row> rows) => Write(table, (file, cloudTable) =>
        {
            foreach (var row in rows)
                Write(file, cloudTable, row);
        });

    public Task Update(string table, Row key, Change[] changes, params Test[] only) =>
        Write(table, (file, cloudTable) =>
        {
            var row = Find(file, cloudTable, key);
            if (!RowTests.Hold(row ?? [], only))
                throw new NotDoneException(Outcome.ConditionFailed, $"{table}: a test failed");
            row ??= new Row(key);
            foreach (var change in changes)
                row[change.Name] = NewValue(table, row, change);
            Write(file, cloudTable, row);
        });

    public Task Delete(string table, Row key) =>
        Write(table, (file, cloudTable) =>
            file.Execute(
                $"DELETE FROM {WorldSchema.Name(table)} WHERE k = @0 AND r = @1",
                KeyOf(cloudTable, key),
                RangeOf(cloudTable, key)
            )
        );

    public Task<Page> Query(string table, string? index, Row key, Row? from = null) =>
        Read(table, (file, cloudTable) => new WorldQuery(cloudTable, index, key, from, PageSize).Run(file));

    public Task<Page> Scan(string table, Row? from = null, params Test[] only) =>
        Read(table, (file, cloudTable) => new WorldScan(cloudTable, from, only, PageSize).Run(file));

    private Task<T> Read<T>(string table, Func<WorldFile, CloudTable, T> work) =>
        Task.FromResult(world.Read(table, file => work(file, CloudTables.Find(table))));

    private Task Write(string table, Action<WorldFile, CloudTable> work) => Task.FromResult(world.Write(table, file =>
            {
                work(file, CloudTables.Find(table));
                return true;
            }));

    /// <summary>What an attribute of the row is after a change.</summary>
    private static Value NewValue(string table, Row row, Change change)
    {
        if (change.Kind == ChangeKind.Set)
            return change.Value;
        var isThere = row.TryGetValue(change.Name, out var old);
        if (isThere && !old.IsNumber)
            throw new NotDoneException(Outcome.Refused, $"{table}: {change.Name} is no number");
        if (!isThere && change.Kind == ChangeKind.Raise)
            throw new NotDoneException(Outcome.Refused, $"{table}: there is no {change.Name} to raise");
        var before = isThere ? Numbers.Read(old.Text) : 0;
        return Value.Number(Numbers.Write(before + Numbers.Read(change.Value.Text)));
    }

    // ---- Rows in the file; also for those who do the world's own work ----

    internal static Row? Find(WorldFile file, CloudTable table, Row key) =>
        file.ExecuteScalar(
            $"SELECT row FROM {WorldSchema.Name(table.Name)} WHERE k = @0 AND r = @1",
            KeyOf(table, key),
            RangeOf(table, key)
        )
            is string text
            ? RowJson.Read(text)
            : null;

    internal static void Write(WorldFile file, CloudTable table, Row row) =>
        file.Execute(
            $"INSERT INTO {WorldSchema.Name(table.Name)} (k, r, row) VALUES (@0, @1, @2) ON CONFLICT (k, r) DO UPDATE SET row = excluded.row",
            KeyOf(table, row),
            RangeOf(table, row),
            RowJson.Write(row)
        );

    internal static object KeyOf(CloudTable table, Row row) => ToSql(row[table.Key.Name]);

    internal static object RangeOf(CloudTable table, Row row) =>
        table.Range is null ? "" : ToSql(row[table.Range.Name]);

    /// <summary>
    /// A key as the file holds it. Whole numbers are written as floating ones, because they are in all older files.
    /// </summary>
    internal static object ToSql(Value value) => value.IsNumber ? (double)Numbers.Read(value.Text) : value.Text;
}
