using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Pelloria.Testing;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The makers' data server on loopback. It does what requests say in a world, or hands them to the stand-in for the
/// cloud where one runs, which also judges how they are written.
/// </summary>
internal sealed partial class DataServer : IDisposable
{
    internal const string Text = "sweets for twenty-three";

    private readonly BareServer server = new();
    private readonly ITables tables;
    private readonly HttpClient client = new();
    private int tokens;

    internal DataServer(ITables tables)
    {
        this.tables = tables;
        if (Emulators.AreRunning)
            Emulators.AwaitTables();
        server.Answer = Answer;
    }

    internal DataApiSettings Settings => new(server.Address, Text);

    /// <summary>
    /// Scripts that were called, with the game's code and the envelope's environment: "api2.php?game=PL3 live".
    /// </summary>
    internal List<string> Calls { get; } = [];

    /// <summary>Given instead of an answer, once each.</summary>
    internal Queue<string> Faults { get; } = new();

    /// <summary>The latest request's content.</summary>
    internal string Content { get; private set; } = "";

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }

    /// <summary>What a script does with a table; its name has the number: "api3.php" puts a row.</summary>
    private enum Operation
    {
        Scan = 1,
        Query,
        PutItem,
        UpdateItem,
        DeleteItem,
    }

    private string Answer(string request)
    {
        var path = request.Split(' ')[1]["/vovavazu/talapi/".Length..];
        Content = request[(request.IndexOf("\r\n\r\n", StringComparison.Ordinal) + 4)..];
        if (path == "api_t.php")
            return BareServer.Json("1234");
        var body = JsonNode.Parse(Content)!.AsObject();
        Calls.Add($"{path} {body["env"]}".Trim());
        if (path == "api_token.php")
            return BareServer.Json("""{"AccessKeyId":"S3RVER","SecretKey":"S3RVER","SessionToken":"any"}""");
        if (path is "api_c.php" or "api_g.php")
        {
            var isKnown =
                path == "api_c.php"
                    ? body["key2"]!.GetValue<string>() == DataApiCall.Md5Sum($"{Text},1234")
                    : body["uid"]!.GetValue<string>().StartsWith("api:", StringComparison.Ordinal);
            if (!isKnown)
                return BareServer.Json("""{"error":{"status":"400"}}""");
            return BareServer.Json(
                new JsonObject
                {
                    ["resonse"] = new JsonObject
                    {
                        ["result"] = new JsonObject
                        {
                            ["token"] = $"t{++tokens}",
                            ["identity"] = $"api:{Guid.NewGuid()}",
                        },
                    },
                }.ToJsonString()
            );
        }

        if (Faults.TryDequeue(out var fault))
            return BareServer.Json(fault);
        if (!request.Contains($"Authorization: Bearer t{tokens}\r\n", StringComparison.Ordinal))
            return BareServer.Json("""{"error":{"status":"302"}}""");
        try
        {
            var action = (Operation)(path["api".Length] - '0');
            var data = body["data"]!.AsObject();
            var response = Emulators.AreRunning ? HandOn(action, data) : Do(action, data).GetAwaiter().GetResult();
            return BareServer.Json(new JsonObject { ["response"] = response }.ToJsonString());
        }
        catch (NotDoneException e)
        {
            return BareServer.Json(
                e.Outcome == Outcome.ConditionFailed
                    ? """{"error":{"status":"412"}}"""
                    : """{"error":{"status":"400"}}"""
            );
        }
    }

    // ---- To the stand-in for the cloud ----

    private JsonObject HandOn(Operation action, JsonObject data)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Emulators.Tables)
        {
            Content = new StringContent(
                data.ToJsonString().Replace("!=", "<>"),
                Encoding.UTF8,
                "application/x-amz-json-1.0"
            ),
        };
        request.Headers.Add("X-Amz-Target", $"DynamoDB_20120810.{action}");
        request.Headers.Add("X-Amz-Date", "20260101T000000Z");
        request.Headers.TryAddWithoutValidation(
            "Authorization",
            "AWS4-HMAC-SHA256 Credential=a/20260101/us-west-2/dynamodb/aws4_request, SignedHeaders=host;x-amz-date;x-amz-target, Signature=b"
        );
        using var reply = client.Send(request);
        var answer = JsonNode.Parse(new StreamReader(reply.Content.ReadAsStream()).ReadToEnd())!.AsObject();
        if (!reply.IsSuccessStatusCode)
            throw new NotDoneException(
                answer["__type"]!
                    .GetValue<string>()
                    .EndsWith("ConditionalCheckFailedException", StringComparison.Ordinal)
                    ? Outcome.ConditionFailed
                    : Outcome.Refused,
                answer.ToJsonString()
            );
        return Reply(
            action is Operation.Scan or Operation.Query ? answer["Items"]!.DeepClone() : "True",
            answer["LastEvaluatedKey"]?.DeepClone()
        );
    }

    private static JsonObject Reply(JsonNode result, JsonNode? next)
    {
        var reply = new JsonObject { ["result"] = result, ["status"] = 200 };
        if (next is not null)
            reply["LastEvaluatedKey"] = next;
        return reply;
    }

    // ---- In a world ----

    private async Task<JsonObject> Do(Operation action, JsonObject data)
    {
        var table = data["TableName"]!.GetValue<string>();
        var from = data["ExclusiveStartKey"] is JsonObject start ? ToRow(start) : null;
        Page? page = null;
        switch (action)
        {
            case Operation.Scan:
                page = await tables.Scan(table, from, TestsOf(data, "FilterExpression"));
                break;
            case Operation.Query:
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
            case Operation.PutItem:
                await tables.Put(table, [ToRow(data["Item"]!.AsObject())]);
                break;
            case Operation.UpdateItem:
                await Update(table, ToRow(data["Key"]!.AsObject()), data);
                break;
            default:
                await tables.Delete(table, ToRow(data["Key"]!.AsObject()));
                break;
        }

        return page is null
            ? Reply("True", null)
            : Reply(new JsonArray([.. page.Rows.Select(ToItem)]), page.Next is null ? null : ToItem(page.Next));
    }

    /// <summary>
    /// An update that tests nothing but whether there is a row is a save. Expressions look like "set #Gold = :0, #Level
    /// = #Level + :1 add #Wins :2", where a colon begins the name of a value.
    /// </summary>
    private async Task Update(string table, Row key, JsonObject data)
    {
        var condition = data["ConditionExpression"]?.GetValue<string>() ?? "";
        var must =
            condition.Contains(" and ") ? Must.Nothing
            : condition.StartsWith("attribute_exists(#", StringComparison.Ordinal) ? Must.Exist
            : condition.StartsWith("attribute_not_exists(#", StringComparison.Ordinal) ? Must.BeNew
            : Must.Nothing;
        List<Change> changes = [];
        foreach (Match part in Parts().Matches(data["UpdateExpression"]?.GetValue<string>() ?? ""))
            foreach (var change in part.Groups["changes"].Value.Split(','))
                changes.Add(ReadChange(part.Groups["verb"].Value, change.Trim().Split(' '), data));

        if (must == Must.Nothing && changes.Count > 0)
            await tables.Update(table, key, [.. changes], TestsOf(data, "ConditionExpression"));
        else
            await tables.Save(
                table,
                new Row(key.Concat(changes.Select(one => KeyValuePair.Create(one.Name, one.Value)))),
                must
            );
    }

    /// <param name="words">"#Gold = :0", "#Gold = #Gold + :0", "#Gold :0", or "#Gold" alone if it is removed.</param>
    private static Change ReadChange(string verb, string[] words, JsonObject data)
    {
        var column = words[0].TrimStart('#');
        var value = words[^1].StartsWith(':') ? ValueOf(data, words[^1]) : Value.None;
        var isSum = words.Length == 5;
        var kind =
            verb == "add" ? ChangeKind.Add
            : isSum ? ChangeKind.Raise
            : ChangeKind.Set;
        return new Change(kind, column, value);
    }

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

    private static Value ValueOf(JsonObject data, string mark) => ToValue(data["ExpressionAttributeValues"]![mark]!);

    private static Value ToValue(JsonNode node) =>
        node["N"] is { } number ? Value.Number(number.GetValue<string>()) : node["S"]!.GetValue<string>();

    private static Row ToRow(JsonObject item) =>
        new(item.Select(one => KeyValuePair.Create(one.Key, ToValue(one.Value!))));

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

    [GeneratedRegex(@"\b(?<verb>set|add|remove) (?<changes>.+?)(?= (?:set|add|remove) |$)")]
    private static partial Regex Parts();
}
