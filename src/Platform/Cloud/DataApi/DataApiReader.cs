using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>Reads rows of the cloud's tables through the makers' own server, for <see cref="DataApiTables"/>.</summary>
/// <param name="pageSize">Most rows on a page; 0 for as many as usual. Asked for each page.</param>
internal sealed class DataApiReader(DataApiConnection connection, Func<int> pageSize)
{
    /// <summary>The parts of the server that read: a whole table, and the rows of a key.</summary>
    private const string ScanScript = "api1",
        QueryScript = "api2";

    internal async Task<Row?> Load(string table, Row key)
    {
        var found = await Find(table, index: null, key, from: null, Extent.Everything).ConfigureAwait(false);
        return found.Rows.FirstOrDefault();
    }

    internal async Task<Page> Query(string table, string? index, Row key, Row? from)
    {
        var page = await Find(table, index, key, from, Extent.ListedPage).ConfigureAwait(false);
        // A full page without a next one: either these are all rows, or the server does not tell where the next page
        // begins. Reading everything at once makes sure. The shorter pages of testers don't need that.
        var mayLackRows = page.Next is null && page.Rows.Count == CloudCalls.PageSize;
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
        data["KeyConditionExpression"] = expression.KeyCondition(key);
        // The highest range key comes first.
        data["ScanIndexForward"] = false;
        // What was written a moment ago is seen; an index always follows later.
        if (index is null)
            data["ConsistentRead"] = true;
        if (extent == Extent.ListedPage)
        {
            data["Limit"] = CloudCalls.PageSize;
            if (CloudTables.Find(table).Projection is { Count: > 0 } listed)
                data["ProjectionExpression"] = string.Join(',', listed);
        }

        return Read(QueryScript, data, expression, from);
    }

    internal Task<Page> Scan(string table, Row? from, Test[] conditions)
    {
        var expression = new DataApiExpression();
        var data = new JsonObject { ["TableName"] = table };
        if (conditions.Length > 0)
            data["FilterExpression"] = expression.ConditionsOfSearch(conditions);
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
            throw new RequestFailedException(Outcome.Refused, $"data service: {script} gave no rows");
        return new Page(
            [.. rows.OfType<JsonObject>().Select(DataApiRows.ToRow)],
            reply["LastEvaluatedKey"] is JsonObject { Count: > 0 } next ? DataApiRows.ToRow(next) : null
        );
    }
}
