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

    /// <summary>Scripts that were called, with the game's code and the envelope's environment.</summary>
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
            var data = body["data"]!.AsObject();
            return BareServer.Json(
                new JsonObject
                {
                    ["response"] = Emulators.AreRunning ? HandOn(path, data) : Do(path, data).GetAwaiter().GetResult(),
                }.ToJsonString()
            );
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

    private JsonObject HandOn(string path, JsonObject data)
    {
        var action = path[3] switch
        {
            '1' => "Scan",
            '2' => "Query",
            '3' => "PutItem",
            '4' => "UpdateItem",
            _ => "DeleteItem",
        };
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
            action is "Scan" or "Query" ? answer["Items"]!.DeepClone() : "True",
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

    private async Task<JsonObject> Do(string path, JsonObject data)
    {
        var table = data["TableName"]!.GetValue<string>();
        var from = data["ExclusiveStartKey"] is JsonObject start ? ToRow(start) : null;
        Page? page = null;
        switch (path[3])
        {
            case '1':
                page = await tables.Scan(table, from, TestsOf(data, "FilterExpression"));
                break;
            case '2':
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
            case '3':
                await tables.Put(table, [ToRow(data["Item"]!.AsObject())]);
                break;
            case '4':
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

    private async Task Update(string table, Row key, JsonObject data)
    {
        var condition = data["ConditionExpression"]?.GetValue<string>() ?? "";
        var must =
            condition.Contains(" and ") ? Must.Nothing
            : condition.StartsWith("attribute_exists(#", StringComparison.Ordinal) ? Must.Exist
            : condition.StartsWith("attribute_not_exists(#", StringComparison.Ordinal) ? Must.BeNew
            : Must.Nothing;
        var changes = Parts()
            .Matches(data["UpdateExpression"]?.GetValue<string>() ?? "")
            .SelectMany(part =>
                part.Groups[2]
                    .Value.Split(',')
                    .Select(one =>
                    {
                        var words = one.Trim().Split(' ');
                        var value = words[^1].StartsWith(':') ? ValueOf(data, words[^1]) : Value.None;
                        var kind =
                            part.Groups[1].Value == "add" ? ChangeKind.Add
                            : words.Length == 5 ? ChangeKind.Raise
                            : ChangeKind.Set;
                        return new Change(kind, words[0][1..], value);
                    })
            )
            .ToArray();
        if (must == Must.Nothing && changes.Length > 0)
            await tables.Update(table, key, changes, TestsOf(data, "ConditionExpression"));
        else
            await tables.Save(
                table,
                new Row(key.Concat(changes.Select(one => KeyValuePair.Create(one.Name, one.Value)))),
                must
            );
    }

    private static Test[] TestsOf(JsonObject data, string expression) =>
        [
            .. Terms()
                .Matches(data[expression]?.GetValue<string>() ?? "")
                .Select(term => new Test(
                    term.Groups[1].Value.TrimStart('#'),
                    term.Groups[2].Value switch
                    {
                        "=" => Comparison.Is,
                        "!=" => Comparison.IsNot,
                        ">" => Comparison.Above,
                        ">=" => Comparison.AtLeast,
                        "<" => Comparison.Below,
                        _ => Comparison.AtMost,
                    },
                    ValueOf(data, term.Groups[3].Value)
                )),
        ];

    private static Value ValueOf(JsonObject data, string mark) => ToValue(data["ExpressionAttributeValues"]![mark]!);

    private static Value ToValue(JsonNode node) =>
        node["N"] is { } number ? new Value(number.GetValue<string>(), true) : node["S"]!.GetValue<string>();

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

    [GeneratedRegex(@"(#?[\w]+) (=|!=|>=|<=|>|<) (:\w+)")]
    private static partial Regex Terms();

    [GeneratedRegex(@"\b(set|add|remove) (.+?)(?= (?:set|add|remove) |$)")]
    private static partial Regex Parts();
}
