/*
 * Turns the JSON of a table request into a call on the given ITables, and the page that a read
 * yields back into JSON. Two regular expressions take the request's expressions apart: Terms finds
 * comparisons for filters, keys and conditions, Parts finds the changes of an update. Value names
 * found there are looked up in the same request, so each helper is handed the whole of it. Nothing
 * is kept between calls but the tables themselves.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Pelloria.Platform.Tests;

/// <summary>Does in a world what requests to the makers' data server say, in the cloud's own language.</summary>
internal sealed partial class WorldOperations(ITables tables)
{
    /// <summary>
    /// Blocks the calling thread until the work is done. GetResult rethrows a failure as it was
    /// thrown, where Wait would wrap it in an AggregateException.
    /// </summary>
    internal JsonObject Do(TableOperation operation, JsonObject data) =>
        DoAsync(operation, data).GetAwaiter().GetResult();

    private async Task<JsonObject> DoAsync(TableOperation operation, JsonObject data)
    {
        var table = data["TableName"]!.GetValue<string>();
        // Without a start key this is null. Otherwise it has the form in which the reply gives
        // page.Next, so a caller can send that back to read on.
        var from = data["ExclusiveStartKey"] is JsonObject start ? ToRow(start) : null;
        Page? page = null;
        switch (operation)
        {
            case TableOperation.Scan:
                page = await tables.Scan(table, from, TestsOf(data, "FilterExpression"));
                break;
            case TableOperation.Query:
                // Only names and values of the key tests are passed on, not their comparisons:
                // "#Id = :0" becomes a row with the column Id.
                page = await tables.Query(
                    table,
                    data["IndexName"]?.GetValue<string>(),
                    new Row(
                        TestsOf(data, "KeyConditionExpression")
                            .Select(test => KeyValuePair.Create(test.Name, test.Value))
                    ),
                    from
                );
                break;
            case TableOperation.PutItem:
                await tables.ReplaceRows(table, [ToRow(data["Item"]!.AsObject())]);
                break;
            case TableOperation.UpdateItem:
                await Update(table, ToRow(data["Key"]!.AsObject()), data);
                break;
            // Every operation not named above ends here as a deletion, so a new kind needs its own
            // case.
            default:
                await tables.Delete(table, ToRow(data["Key"]!.AsObject()));
                break;
        }

        // Only Scan and Query set a page; after a write it is still null.
        return page is null
            ? DataServer.Reply("True", null)
            : DataServer.Reply(
                new JsonArray([.. page.Rows.Select(ToItem)]),
                page.Next is null ? null : ToItem(page.Next)
            );
    }

    /// <summary>
    /// An update that tests nothing but whether there is a row is a save. Expressions look like "set #Gold = :0, #Level
    /// = #Level + :1 add #Wins :2", where a colon begins the name of a value.
    /// </summary>
    private async Task Update(string table, Row key, JsonObject data)
    {
        var condition = data["ConditionExpression"]?.GetValue<string>() ?? "";
        // With more behind it, "attribute_exists" is a part of the test of a value.
        var isTest = condition.Contains(" and ");
        var must =
            isTest ? Must.Nothing
            : condition.StartsWith("attribute_exists(#", StringComparison.Ordinal) ? Must.Exist
            : condition.StartsWith("attribute_not_exists(#", StringComparison.Ordinal) ? Must.BeNew
            : Must.Nothing;
        List<Change> changes = [];
        foreach (Match part in Parts().Matches(data["UpdateExpression"]?.GetValue<string>() ?? ""))
            foreach (var change in part.Groups["changes"].Value.Split(','))
                changes.Add(ReadChange(part.Groups["verb"].Value, change.Trim().Split(' '), data));

        // Sums and tests reach the tables only through Update. Save gets the key's columns and the
        // changes' names and values, without their kinds; with no changes it gets the key alone.
        if (must == Must.Nothing && changes.Count > 0)
            await tables.Update(table, key, [.. changes], TestsOf(data, "ConditionExpression"));
        else
            await tables.Save(
                table,
                new Row(key.Concat(changes.Select(one => KeyValuePair.Create(one.Name, one.Value)))),
                must
            );
    }

    /// <param name="words">
    /// "#Gold = :0" to set, "#Gold = #Gold + :0" or "#Gold :0" to add, and "#Gold" alone to remove.
    /// </param>
    private static Change ReadChange(string verb, string[] words, JsonObject data)
    {
        // The name behind "#" is taken as the column itself, with no lookup in the request:
        // "#Gold" means Gold.
        var column = words[0].TrimStart('#');
        // A column that is set to no value is removed.
        var value = words[^1].StartsWith(':') ? ValueOf(data, words[^1]) : Value.None;
        // "#Level = #Level + :1" splits into five words, "+" among them, and the last one names
        // the value. "#Gold = :0" has no "+" and stays a plain Set.
        var isSum = words.Contains("+");
        var kind =
            verb == "add" ? ChangeKind.AddOrCreate
            : isSum ? ChangeKind.Increment
            : ChangeKind.Set;
        return new Change(kind, column, value);
    }

    /// <summary>
    /// A missing expression gives no tests. Parts without a comparison, such as
    /// "attribute_exists(#Id)", match nothing and are passed over. The last case of the switch can
    /// only be "&lt;=", as Terms lets no other sign through.
    /// </summary>
    private static Test[] TestsOf(JsonObject data, string expression) =>
        [
            .. Terms()
                .Matches(data[expression]?.GetValue<string>() ?? "")
                .Select(term => new Test(
                    term.Groups["column"].Value.TrimStart('#'),
                    term.Groups["comparison"].Value switch
                    {
                        "=" => Comparison.Is,
                        "!=" => Comparison.IsNot,
                        ">" => Comparison.Above,
                        ">=" => Comparison.AtLeast,
                        "<" => Comparison.Below,
                        _ => Comparison.AtMost,
                    },
                    ValueOf(data, term.Groups["value"].Value)
                )),
        ];

    /// <summary>
    /// The mark keeps its colon, since the request's values are listed under names such as ":0".
    /// </summary>
    private static Value ValueOf(JsonObject data, string mark) => ToValue(data["ExpressionAttributeValues"]![mark]!);

    /// <summary>
    /// Numbers travel as text too: {"N": "20"} becomes a number, {"S": "20"} a string. A node with
    /// neither fails here.
    /// </summary>
    private static Value ToValue(JsonNode node) =>
        node["N"] is { } number ? Value.Number(number.GetValue<string>()) : node["S"]!.GetValue<string>();

    private static Row ToRow(JsonObject item) =>
        new(item.Select(one => KeyValuePair.Create(one.Key, ToValue(one.Value!))));

    /// <summary>
    /// The reverse of ToRow: IsNumber decides the type mark, so a value comes back as the kind it
    /// was.
    /// </summary>
    private static JsonObject ToItem(Row row) =>
        new(
            row.Select(one =>
                KeyValuePair.Create<string, JsonNode?>(
                    one.Key,
                    new JsonObject { [one.Value.IsNumber ? "N" : "S"] = one.Value.Text }
                )
            )
        );

    [GeneratedRegex(@"(?<column>#?[\w]+) (?<comparison>=|!=|>=|<=|>|<) (?<value>:\w+)")]
    private static partial Regex Terms();

    /// <summary>
    /// Each match runs lazily up to the next verb or the end: "set #Gold = :0 add #Wins :2" gives
    /// set with "#Gold = :0", then add with "#Wins :2". The lookahead leaves the next verb unread
    /// for the following match.
    /// </summary>
    [GeneratedRegex(@"\b(?<verb>set|add|remove) (?<changes>.+?)(?= (?:set|add|remove) |$)")]
    private static partial Regex Parts();
}
