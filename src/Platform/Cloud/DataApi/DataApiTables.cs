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
    /// <summary>The parts of the server that answer, each one kind of request.</summary>
    private const string ScanScript = "api1",
        QueryScript = "api2",
        InsertScript = "api3",
        UpdateScript = "api4",
        DeleteScript = "api5";

    public void Dispose() => connection.Dispose();

    public async Task<Row?> Load(string table, Row key)
    {
        var found = await Find(table, index: null, key, from: null, Extent.Everything).ConfigureAwait(false);
        return found.Rows.FirstOrDefault();
    }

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

    public Task Put(string table, IReadOnlyList<Row> rows) =>
        Task.WhenAll(
            rows.Select(row =>
                Write(InsertScript, new JsonObject { ["TableName"] = table, ["Item"] = DataApiRows.ToItem(row) })
            )
        );

    public Task Update(string table, Row key, Change[] changes, params Test[] only)
    {
        var expression = new DataApiExpression();
        var update = expression.Changes(changes);
        return Update(table, key, expression, update, expression.Conditions(only, marksAllNames: true));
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
            throw new NotDoneException(Outcome.Refused, "data service: nothing was deleted");
    }

    public async Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        var page = await Find(table, index, key, from, Extent.ListedPage).ConfigureAwait(false);
        // A full page without a next one: either these are all rows, or the server does not tell where the next page
        // begins. Reading everything at once makes sure.
        var mayLackRows = page.Next is null && page.Rows.Count == CloudCalls.RowsOfPage;
        return mayLackRows ? await Find(table, index, key, from, Extent.Everything).ConfigureAwait(false) : page;
    }

    /// <summary>How much of the rows with a key is asked for.</summary>
    private enum Extent
    {
        /// <summary>One page of rows, with only the attributes of <see cref="CloudTable.Projection"/>.</summary>
        ListedPage,

        /// <summary>All rows at once, with all their attributes.</summary>
        Everything,
    }

    private Task<Page> Find(string table, string? index, Row key, Row? from, Extent extent)
    {
        var expression = new DataApiExpression();
        var data = new JsonObject { ["TableName"] = table };
        if (!string.IsNullOrEmpty(index))
            data["IndexName"] = index;
        data["KeyConditionExpression"] = expression.KeyIs(key);
        // The highest range key comes first.
        data["ScanIndexForward"] = false;
        // What was written a moment ago is seen; an index always follows later.
        if (index is null)
            data["ConsistentRead"] = true;
        if (extent == Extent.ListedPage)
        {
            data["Limit"] = CloudCalls.RowsOfPage;
            if (CloudTables.Find(table).Projection is { Count: > 0 } listed)
                data["ProjectionExpression"] = string.Join(',', listed);
        }

        return Read(QueryScript, data, expression, from);
    }

    public Task<Page> Scan(string table, Row? from = null, params Test[] only)
    {
        var expression = new DataApiExpression();
        var data = new JsonObject { ["TableName"] = table };
        if (only.Length > 0)
            data["FilterExpression"] = expression.Conditions(only);
        return Read(ScanScript, data, expression, from);
    }

    private async Task<Page> Read(string script, JsonObject data, DataApiExpression expression, Row? from)
    {
        expression.AddMarksTo(data);
        if (from is not null)
            data["ExclusiveStartKey"] = DataApiRows.ToItem(from);
        // Testers may want smaller pages than those that the caller asks for.
        if (pageSize() is > 0 and var size)
            data["Limit"] = size;
        var reply = await connection.Call(script, data).ConfigureAwait(false);
        if (reply["result"] is not JsonArray rows)
            throw new NotDoneException(Outcome.Refused, $"data service: {script} gave no rows");
        return new Page(
            [.. rows.OfType<JsonObject>().Select(DataApiRows.ToRow)],
            reply["LastEvaluatedKey"] is JsonObject { Count: > 0 } next ? DataApiRows.ToRow(next) : null
        );
    }

    private async Task Write(string script, JsonObject data)
    {
        var reply = await connection.Call(script, data).ConfigureAwait(false);
        if (!string.Equals(DataApiCall.TextOf(reply["result"]), "true", StringComparison.OrdinalIgnoreCase))
            throw new NotDoneException(Outcome.Refused, $"data service: {script} was not done");
    }
}
