/*
 * Turns reads and writes of tables into JSON requests for the server's scripts, and checks what
 * they answer. Each method builds its request anew: while the texts of conditions and changes are
 * put together, the marks in them are collected in two objects, names and values, and
 * AddNamesAndValues attaches these afterwards. Queries and scans both end in Read, which sets
 * where the page begins and how long it is, and turns the answer into rows. Save and Update share
 * UpdateRequest. Failures reach the caller as a NotDoneException.
 */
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

    /// <summary>
    /// Asks with 0 for the most rows, so the row comes with all its attributes and not just those
    /// of lists.
    /// </summary>
    public async Task<Row?> Load(string table, Row key) =>
        (await Query(table, index: null, key, from: null, 0).ConfigureAwait(false)).Rows.FirstOrDefault();

    /// <summary>
    /// Changes just the attributes that the row names; others that are stored already stay, unlike
    /// with Put.
    /// </summary>
    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        var key = CloudTables.Find(table).KeyOf(row);
        // The cloud refuses an update that sets a part of the key, even to the same value.
        var changes = row.Where(one => !key.ContainsKey(one.Key))
            .Select(one => Change.Set(one.Key, one.Value))
            .ToArray();
        return Write(UpdateScript, UpdateRequest(table, key, changes, must, only: []));
    }

    /// <summary>
    /// Sends one request for each row, all at the same time. They don't stand or fall together: if
    /// one fails, others may be stored already.
    /// </summary>
    public Task Put(string table, IReadOnlyList<Row> rows) =>
        Task.WhenAll(
            rows.Select(row => Write(InsertScript, new JsonObject { ["TableName"] = table, ["Item"] = Item(row) }))
        );

    public Task Update(string table, Row key, Change[] changes, params Test[] only) =>
        Write(UpdateScript, UpdateRequest(table, key, changes, Must.Nothing, only));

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
        // The second query starts at the same place, so its page replaces the first one and
        // repeats no rows. If pageSize asks for fewer rows, the count stays below RowsOfPage and
        // the first page is given.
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
        // A key with Player and Rank gives "Player = :v_id0 and #Rank = :v_id1". This also fills
        // names and values, so it must come before Read.
        data["KeyConditionExpression"] = string.Join(" and ", key.Select(KeyCondition));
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

        // Here index is the place of the part in the key, not the index of the table.
        string KeyCondition(KeyValuePair<string, Value> part, int index)
        {
            var mark = string.Create(CultureInfo.InvariantCulture, $":v_id{index}");
            values[mark] = Tagged(part.Value);
            return $"{Word(part.Key, names)} = {mark}";
        }
    }

    public Task<Page> Scan(string table, Row? from = null, params Test[] only)
    {
        var (data, names, values) = (new JsonObject { ["TableName"] = table }, new JsonObject(), new JsonObject());
        // The cloud filters after it has read a page, so a page can have few rows or none and
        // still have a next one.
        if (only.Length > 0)
            data["FilterExpression"] = Conditions(only, names, values);
        return Read(ScanScript, data, names, values, from);
    }

    private async Task<Page> Read(string script, JsonObject data, JsonObject names, JsonObject values, Row? from)
    {
        AddNamesAndValues(data, names, values);
        if (from is not null)
            data["ExclusiveStartKey"] = Item(from);
        // Has to come after the limit that Query sets, as it replaces it. It also limits queries
        // for whole rows, which then may have a next page.
        if (pageSize() is > 0 and var size)
            data["Limit"] = size;
        var reply = await Call(script, data).ConfigureAwait(false);
        // An empty array is a good answer: a page without rows.
        if (reply["result"] is not JsonArray rows)
            throw new NotDoneException(Outcome.Refused, $"data service: {script} gave no rows");
        return new Page(
            [.. rows.OfType<JsonObject>().Select(ToRow)],
            reply["LastEvaluatedKey"] is JsonObject { Count: > 0 } next ? ToRow(next) : null
        );
    }

    // ---- The parts of a request ----

    /// <param name="must">Whether the row has to be there already. Only without other conditions.</param>
    private static JsonObject UpdateRequest(string table, Row key, Change[] changes, Must must, Test[] only)
    {
        // The update must be built before the conditions, since it takes marks without looking
        // whether they are free. If Gold is changed and tested, the change has :Gold and the test
        // :Gold_; the other way round, the change would overwrite the tested value.
        var (names, values) = (new JsonObject(), new JsonObject());
        var update = UpdateExpression(changes, names, values);
        var condition =
            only.Length > 0 ? Conditions(only, names, values, areNamesApart: true)
            : must != Must.Nothing ? ExistenceCondition(CloudTables.Find(table).Key.Name, must, names)
            : null;

        var data = new JsonObject { ["TableName"] = table, ["Key"] = Item(key) };
        AddNamesAndValues(data, names, values);
        if (update.Length > 0)
            data["UpdateExpression"] = update;
        if (condition is not null)
            data["ConditionExpression"] = condition;
        return data;
    }

    /// <summary>Such as "set #Gold = :Gold,#Level = #Level + :Level remove #Name".</summary>
    private static string UpdateExpression(Change[] changes, JsonObject names, JsonObject values)
    {
        // An attribute may be changed once in a request, as its marks are made from its name
        // alone.
        var (set, add, remove) = (new List<string>(), new List<string>(), new List<string>());
        foreach (var change in changes)
        {
            var (name, value) = ($"#{change.Name}", $":{change.Name}");
            names[name] = change.Name;
            // Removing needs a name but no value; the cloud refuses values that no expression
            // uses.
            if (change.Value.IsNone)
            {
                remove.Add(name);
                continue;
            }

            values[value] = Tagged(change.Value);
            // Add takes a missing number as 0, while Raise fails in the cloud if the row lacks the
            // attribute.
            if (change.Kind == ChangeKind.Add)
                add.Add($"{name} {value}");
            else if (change.Kind == ChangeKind.Raise)
                set.Add($"{name} = {name} + {value}");
            else
                set.Add($"{name} = {value}");
        }

        (string Word, List<string> Parts)[] groups = [("set", set), ("add", add), ("remove", remove)];
        // Groups without parts are left out with their word. No changes give an empty text, which
        // UpdateRequest doesn't send.
        return string.Join(
            ' ',
            groups
                .Where(group => group.Parts.Count > 0)
                .Select(group => $"{group.Word} {string.Join(',', group.Parts)}")
        );
    }

    /// <summary>
    /// Every row has its key, so testing that attribute tells whether the row itself is there.
    /// </summary>
    private static string ExistenceCondition(string keyName, Must must, JsonObject names)
    {
        names[$"#{keyName}"] = keyName;
        var function = must == Must.BeNew ? "attribute_not_exists" : "attribute_exists";
        return $"{function}(#{keyName})";
    }

    /// <summary>
    /// The cloud refuses these two if they are sent empty.
    /// </summary>
    private static void AddNamesAndValues(JsonObject data, JsonObject names, JsonObject values)
    {
        if (names.Count > 0)
            data["ExpressionAttributeNames"] = names;
        if (values.Count > 0)
            data["ExpressionAttributeValues"] = values;
    }

    /// <summary>
    /// A number test that an empty row passes also lets a missing attribute through: Gold below 5
    /// gives "(attribute_not_exists(Gold) or Gold &lt; :Gold)", but Gold at least 5 stays plain.
    /// The brackets keep the "or" together among the joined tests.
    /// </summary>
    private static string Conditions(Test[] tests, JsonObject names, JsonObject values, bool areNamesApart = false) =>
        string.Join(
            " and ",
            tests.Select(test =>
            {
                // Two conditions on one attribute have values of their own.
                var mark = $":{test.Name}";
                while (values.ContainsKey(mark))
                    mark += "_";
                values[mark] = Tagged(test.Value);
                var name = Word(test.Name, names, areNamesApart);
                var fits = $"{name} {SignOf(test.Comparison)} {mark}";
                if (test is { Value.IsNumber: false, Comparison: Comparison.IsNot })
                    return $"attribute_exists({name}) and {fits}";
                // A missing number counts as 0.
                return test.Value.IsNumber && Tests.Hold([], [test])
                    ? $"(attribute_not_exists({name}) or {fits})"
                    : fits;
            })
        );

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

    /// <summary>
    /// Notes the name in names whenever it gives a mark, so the text and the request agree.
    /// </summary>
    private static string Word(string name, JsonObject names, bool isApart = false)
    {
        if (!isApart && !ReservedNames.Contains(name))
            return name;
        names[$"#{name}"] = name;
        return $"#{name}";
    }

    private static JsonObject Tagged(Value value) => new() { [value.IsNumber ? "N" : "S"] = value.Text };

    /// <summary>
    /// Attributes without a value are left out, so a row that is put doesn't have them.
    /// </summary>
    private static JsonObject Item(Row row) =>
        new(
            row.Where(one => !one.Value.IsNone)
                .Select(one => KeyValuePair.Create<string, JsonNode?>(one.Key, Tagged(one.Value)))
        );

    /// <summary>
    /// If a value has both marks, the number counts. Attributes of other kinds are missing in the
    /// row: Save leaves them stored, but Put would lose them.
    /// </summary>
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
