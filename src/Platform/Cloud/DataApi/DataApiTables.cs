using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Reads and writes the cloud's tables through the makers' own server. Requests have the form of the cloud's own, and
/// add what older games did not send: conditions, the order of rows, the size of pages and where the next one begins.
/// </summary>
/// <param name="connection">Closed together with this.</param>
/// <param name="pageSize">Most rows on a page; 0 for as many as usual. Asked for each page.</param>
public sealed class DataApiTables(DataApiConnection connection, Func<int> pageSize) : ITables, IDisposable
{
    /// <summary>
    /// The parts of the server that write, each in one way. The first one also replaces a row that is there.
    /// </summary>
    private const string InsertScript = "api3",
        UpdateScript = "api4",
        DeleteScript = "api5";

    private readonly DataApiReader reader = new(connection, pageSize);

    public void Dispose() => connection.Dispose();

    // ---- Reading ----

    public Task<Row?> Load(string table, Row key) => reader.Load(table, key);

    public Task<Page> Query(string table, string? index, Row key, Row? from = null) =>
        reader.Query(table, index, key, from);

    public Task<Page> Scan(string table, Row? from = null, params Test[] conditions) =>
        reader.Scan(table, from, conditions);

    // ---- Writing ----

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        var key = CloudTables.Find(table).KeyOf(row);
        var changes = row.Where(one => !key.ContainsKey(one.Key))
            .Select(one => Change.Set(one.Key, one.Value))
            .ToArray();
        var expression = new DataApiExpression();
        var update = expression.Changes(changes);
        var condition = must == Must.Nothing ? "" : expression.Existence(CloudTables.Find(table).Key.Name, must);
        return Update(table, key, expression, update, condition);
    }

    public Task ReplaceRows(string table, IReadOnlyList<Row> rows) =>
        Task.WhenAll(
            rows.Select(row =>
                Write(InsertScript, new JsonObject { ["TableName"] = table, ["Item"] = DataApiRows.ToItem(row) })
            )
        );

    public Task Update(string table, Row key, Change[] changes, params Test[] conditions)
    {
        var expression = new DataApiExpression();
        var update = expression.Changes(changes);
        return Update(table, key, expression, update, expression.ConditionsOfChange(conditions));
    }

    /// <param name="expression">Has the marks in the two texts.</param>
    /// <param name="update">Empty to change nothing.</param>
    /// <param name="condition">Empty for none.</param>
    private Task Update(string table, Row key, DataApiExpression expression, string update, string condition)
    {
        var data = new JsonObject { ["TableName"] = table, ["Key"] = DataApiRows.ToItem(key) };
        expression.AddMarksTo(data);
        if (update.Length > 0)
            data["UpdateExpression"] = update;
        if (condition.Length > 0)
            data["ConditionExpression"] = condition;
        return Write(UpdateScript, data);
    }

    public async Task Delete(string table, Row key)
    {
        var reply = await connection
            .Call(
                DeleteScript,
                new JsonObject { ["TableName"] = table, ["Key"] = DataApiRows.ToItem(key) },
                DataApiConnection.DeletionEnvironment
            )
            .ConfigureAwait(false);
        if (DataApiCall.TextOf(reply["status"]) != "200")
            throw new RequestFailedException(Outcome.Refused, "data service: nothing was deleted");
    }

    private async Task Write(string script, JsonObject data)
    {
        var reply = await connection.Call(script, data).ConfigureAwait(false);
        if (!string.Equals(DataApiCall.TextOf(reply["result"]), "true", StringComparison.OrdinalIgnoreCase))
            throw new RequestFailedException(Outcome.Refused, $"data service: {script} was not done");
    }
}
