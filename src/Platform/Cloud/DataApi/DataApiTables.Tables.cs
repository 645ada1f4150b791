using System.Globalization;
using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Requests in the form of the cloud's own tables. They add what older games did not send: conditions,
/// the order of rows, the size of pages and where the next one begins.
/// </summary>
public sealed partial class DataApiTables
{
    private const string ScanScript = "api1",
        QueryScript = "api2",
        InsertScript = "api3",
        UpdateScript = "api4",
        DeleteScript = "api5";

    /// <summary>Attributes whose names mean something else in a condition.</summary>
    private static readonly string[] ReservedNames = ["Rank", "Value", "Name", "Status"];

    public async Task<Row?> Load(string table, Row key) =>
        (await Query(table, index: null, key, from: null, 0).ConfigureAwait(false)).Rows.FirstOrDefault();

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        var found = CloudTables.Find(table);
        var key = found.KeyOf(row);
        var condition =
            must == Must.Nothing ? null : $"attribute_{(must == Must.BeNew ? "not_" : "")}exists(#{found.Key.Name})";
        var changes = row.Where(one => !key.ContainsKey(one.Key))
            .Select(one => Change.Set(one.Key, one.Value))
            .ToArray();
        return Write(UpdateScript, UpdateReq(table, key, changes, names =>
            {
                if (condition is not null)
                    names[$"#{found.Key.Name}"] = found.Key.Name;
                return condition;
            }));
    }

    public Task Put(string table, IReadOnlyList<Row> rows) =>
        Task.WhenAll(
            rows.Select(row => Write(InsertScript, new JsonObject { ["TableName"] = table, ["Item"] = Item(row) }))
        );

    public Task Update(string table, Row key, Change[] changes, params Test[] only) =>
        Write(UpdateScript, UpdateReq(table, key, changes, null, only));

    public async Task Delete(string table, Row key)
    {
        var reply = await Call(
                DeleteScript,
                new JsonObject { ["TableName"] = table, ["Key"] = Item(key) },
                DeletionEnvironment
            )
            .ConfigureAwait(false);
        if (DataApiCall.TextOf(reply["status"]) != "200")
            throw new NotDoneException(Outcome.Refused, "data service: nothing was deleted");
    }

    public async Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        var page = await Query(table, index, key, from, CloudCalls.RowsOfPage).ConfigureAwait(false);
        // A server that ends the page there, but does not say where the next one begins, would hide the rest.
        return page.Next is null && page.Rows.Count == CloudCalls.RowsOfPage
            ? await Query(table, index, key, from, 0).ConfigureAwait(false)
            : page;
    }

    /// <param name="table">Which one.</param>
    /// <param name="index">Another way to its rows.</param>
    /// <param name="key">Whose rows.</param>
    /// <param name="from">Where the page begins.</param>
    /// <param name="most">Rows of the page, with what lists are read for; 0 for whole rows, and as many as there
    /// are.</param>
    private Task<Page> Query(string table, string? index, Row key, Row? from, int most)
    {
        var (data, names, values) = (new JsonObject { ["TableName"] = table }, new JsonObject(), new JsonObject());
        if (!string.IsNullOrEmpty(index))
            data["IndexName"] = index;
        data["KeyConditionExpression"] = string.Join(
            " and ",
            key.Select(
                (one, place) =>
                {
                    var mark = string.Create(CultureInfo.InvariantCulture, $":v_id{place}");
                    values[mark] = Tagged(one.Value);
                    return $"{Word(one.Key, names)} = {mark}";
                }
            )
        );
        data["ScanIndexForward"] = false;
        // What was written a moment ago is seen; an index always follows later.
        if (index is null)
            data["ConsistentRead"] = true;
        if (most > 0)
        {
            data["Limit"] = most;
            if (CloudTables.Find(table).Projection is { Count: > 0 } listed)
                data["ProjectionExpression"] = string.Join(',', listed);
        }

        return Read(QueryScript, data, names, values, from);
    }

    public Task<Page> Scan(string table, Row? from = null, params Test[] only)
    {
        var (data, names, values) = (new JsonObject { ["TableName"] = table }, new JsonObject(), new JsonObject());
        if (only.Length > 0)
            data["FilterExpression"] = Conditions(only, names, values);
        return Read(ScanScript, data, names, values, from);
    }

    private async Task<Page> Read(string script, JsonObject data, JsonObject names, JsonObject values, Row? from)
    {
        if (names.Count > 0)
            data["ExpressionAttributeNames"] = names;
        if (values.Count > 0)
            data["ExpressionAttributeValues"] = values;
        if (from is not null)
            data["ExclusiveStartKey"] = Item(from);
        if (pageSize() is > 0 and var size)
            data["Limit"] = size;
        var reply = await Call(script, data).ConfigureAwait(false);
        if (reply["result"] is not JsonArray rows)
            throw new NotDoneException(Outcome.Refused, $"data service: {script} gave no rows");
        return new Page(
            [.. rows.OfType<JsonObject>().Select(ToRow)],
            reply["LastEvaluatedKey"] is JsonObject { Count: > 0 } next ? ToRow(next) : null
        );
    }

    // ---- The parts of a request ----

    private static JsonObject UpdateReq(
        string table,
        Row key,
        Change[] changes,
        Func<JsonObject, string?>? condition,
        params Test[] only
    )
    {
        var (data, names, values) = (
            new JsonObject { ["TableName"] = table, ["Key"] = Item(key) },
            new JsonObject(),
            new JsonObject()
        );
        var (set, add, remove) = (new List<string>(), new List<string>(), new List<string>());
        foreach (var change in changes)
        {
            var (name, value) = ($"#{change.Name}", $":{change.Name}");
            names[name] = change.Name;
            if (!change.Value.IsNone)
                values[value] = Tagged(change.Value);
            if (change.Value.IsNone)
                remove.Add(name);
            else if (change.Kind == ChangeKind.Add)
                add.Add($"{name} {value}");
            else
                set.Add(change.Kind == ChangeKind.Raise ? $"{name} = {name} + {value}" : $"{name} = {value}");
        }

        var wanted = only.Length > 0 ? Conditions(only, names, values, true) : condition?.Invoke(names);
        if (names.Count > 0)
            data["ExpressionAttributeNames"] = names;
        if (values.Count > 0)
            data["ExpressionAttributeValues"] = values;
        var expression = string.Join(
            ' ',
            new[] { ("set", set), ("add", add), ("remove", remove) }
                .Where(part => part.Item2.Count > 0)
                .Select(part => $"{part.Item1} {string.Join(',', part.Item2)}")
        );
        if (expression.Length > 0)
            data["UpdateExpression"] = expression;
        if (wanted is not null)
            data["ConditionExpression"] = wanted;
        return data;
    }

    private static string Conditions(Test[] tests, JsonObject names, JsonObject values, bool areNamesApart = false) => string.Join(" and ", tests.Select(test =>
    {
        // Two conditions on one attribute have values of their own.
        var mark = $":{test.Name}";
        while (values.ContainsKey(mark)) mark += "_";
        values[mark] = Tagged(test.Value);
        var name = Word(test.Name, names, areNamesApart);
        var fits = $"{name} {SignOf(test.Comparison)} {mark}";
        if (test is { Value.IsNumber: false, Comparison: Comparison.IsNot }) return $"attribute_exists({name}) and {fits}";
        // A missing number counts as 0.
        return test.Value.IsNumber && Tests.Hold([], [test]) ? $"(attribute_not_exists({name}) or {fits})" : fits;
    }));

    private static string SignOf(Comparison sign) =>
        sign switch
        {
            Comparison.IsNot => "!=",
            Comparison.Above => ">",
            Comparison.AtLeast => ">=",
            Comparison.Below => "<",
            Comparison.AtMost => "<=",
            _ => "=",
        };

    private static string Word(string name, JsonObject names, bool isApart = false)
    {
        if (!isApart && !ReservedNames.Contains(name))
            return name;
        names[$"#{name}"] = name;
        return $"#{name}";
    }

    private static JsonObject Tagged(Value value) => new() { [value.IsNumber ? "N" : "S"] = value.Text };

    private static JsonObject Item(Row row) =>
        new(
            row.Where(one => !one.Value.IsNone)
                .Select(one => KeyValuePair.Create<string, JsonNode?>(one.Key, Tagged(one.Value)))
        );

    private static Row ToRow(JsonObject item)
    {
        var row = new Row();
        // Other kinds of values are none of the game's.
        foreach (var (name, node) in item)
            if (node is JsonObject value && (value["N"] ?? value["S"]) is { } text)
                row[name] = new Value(DataApiCall.TextOf(text), value.ContainsKey("N"));
        return row;
    }
}
