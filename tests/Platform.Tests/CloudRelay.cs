/*
 * Turns a table operation into a signed-looking HTTP request to the address in Emulators.Tables,
 * and the reply into the form that DataServer gives its clients. Do first rewrites the conditions
 * with InWordsOfCloud, then sends and waits; a refusal becomes a RequestFailedException.
 */
using System.Text;
using System.Text.Json.Nodes;
using Pelloria.Testing;

namespace Pelloria.Platform.Tests;

/// <summary>Hands requests to the makers' data server on to the stand-in for the cloud.</summary>
internal static class CloudRelay
{
    /// <summary>The stand-in wants a signature, and believes any.</summary>
    private const string Signature =
        "AWS4-HMAC-SHA256 Credential=a/20260101/us-west-2/dynamodb/aws4_request, SignedHeaders=host;x-amz-date;x-amz-target, Signature=b";

    private static readonly HttpClient Client = new();

    internal static JsonObject Do(TableOperation operation, JsonObject data)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Emulators.Tables)
        {
            Content = new StringContent(
                InWordsOfCloud(data).ToJsonString(),
                Encoding.UTF8,
                "application/x-amz-json-1.0"
            ),
        };
        // The operation's name goes into the header as it is, such as "DynamoDB_20120810.Scan", so
        // the members of TableOperation must be spelt as the cloud spells them.
        request.Headers.Add("X-Amz-Target", $"DynamoDB_20120810.{operation}");
        request.Headers.Add("X-Amz-Date", "20260101T000000Z");
        request.Headers.TryAddWithoutValidation("Authorization", Signature);

        using var reply = Client.Send(request);
        var answer = JsonNode.Parse(new StreamReader(reply.Content.ReadAsStream()).ReadToEnd())!.AsObject();
        if (!reply.IsSuccessStatusCode)
        {
            // The type has a prefix before the name of the fault, so only its end is compared. A
            // failed condition must stay distinct from other refusals.
            var fault = answer["__type"]!.GetValue<string>();
            var hasTestFailed = fault.EndsWith("ConditionalCheckFailedException", StringComparison.Ordinal);
            throw new RequestFailedException(
                hasTestFailed ? Outcome.ConditionFailed : Outcome.Refused,
                answer.ToJsonString()
            );
        }

        // Reads return their rows, other operations just "True". Nodes are cloned because a JSON
        // node can have only one parent, and these still belong to the answer.
        var isRead = operation is TableOperation.Scan or TableOperation.Query;
        return DataServer.Reply(
            isRead ? answer["Items"]!.DeepClone() : "True",
            answer["LastEvaluatedKey"]?.DeepClone()
        );
    }

    /// <summary>The data server also takes "!=" in conditions, which the cloud doesn't know.</summary>
    private static JsonObject InWordsOfCloud(JsonObject data)
    {
        // Works on a copy, so the caller's data keeps its "!=". For example, "a != b" is sent as
        // "a <> b".
        var changed = data.DeepClone().AsObject();
        foreach (var name in (string[])["ConditionExpression", "FilterExpression", "KeyConditionExpression"])
            if (changed[name] is { } expression)
                changed[name] = expression.GetValue<string>().Replace("!=", "<>");
        return changed;
    }
}
