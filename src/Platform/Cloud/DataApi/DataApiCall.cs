using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Sends requests to the makers' server, and reads its answers. Both are JSON, but for the server's time, which comes
/// as plain text. Whatever goes wrong is thrown as a <see cref="RequestFailedException"/>.
/// </summary>
internal static class DataApiCall
{
    /// <summary>What the server calls this game.</summary>
    internal const string Game = "PL3";

    internal static async Task<string> Send(
        HttpClient client,
        HttpMethod method,
        Uri address,
        JsonObject? body = null,
        string? token = null
    )
    {
        using var request = new HttpRequestMessage(method, address);
        if (token is not null)
            request.Headers.TryAddWithoutValidation("Authorization", "Bearer " + token);
        if (body is not null)
            request.Content = new StringContent(body.ToJsonString(), Encoding.UTF8, "application/json");
        try
        {
            using var reply = await client.SendAsync(request).ConfigureAwait(false);
            // The text may name the player: only the number is told.
            if (!reply.IsSuccessStatusCode)
                throw new RequestFailedException(
                    (int)reply.StatusCode >= 500 ? Outcome.Unreachable : Outcome.Refused,
                    $"data service: {(int)reply.StatusCode}"
                );
            return await reply.Content.ReadAsStringAsync().ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or IOException)
        {
            throw new RequestFailedException(Outcome.Unreachable, $"data service: {e.GetType().Name}", e);
        }
    }

    /// <summary>
    /// Makes a request that proves to the server that this game asks: it holds the server's time, and a digest of that
    /// and a text that only the two know.
    /// </summary>
    /// <param name="root">The address of the server's folder.</param>
    /// <param name="secret">The text that only the two know.</param>
    internal static async Task<JsonObject> CreateProof(HttpClient client, Uri root, string secret)
    {
        var time = await FetchServerTime(client, root).ConfigureAwait(false);
        return new JsonObject
        {
            ["key2"] = Md5Sum($"{secret},{time}"),
            ["key1"] = time,
            ["game"] = Game,
        };
    }

    /// <returns>"-1" if the server does not tell it. Then it refuses the proof, and the caller hears of that.</returns>
    private static async Task<string> FetchServerTime(HttpClient client, Uri root)
    {
        try
        {
            return await Send(client, HttpMethod.Get, new Uri(root, "api_t.php")).ConfigureAwait(false);
        }
        catch (RequestFailedException)
        {
            return "-1";
        }
    }

    /// <summary>What the server compares; nothing else relies on it.</summary>
    internal static string Md5Sum(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    internal static JsonObject Read(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject ?? throw new JsonException();
        }
        catch (JsonException e)
        {
            // It may have broken off, and be whole the next time.
            throw new RequestFailedException(Outcome.Unreachable, "data service: an answer that cannot be read", e);
        }
    }

    /// <summary>The part of a reply that holds the answer. The server spells its name in two ways.</summary>
    /// <returns>Null if the request was refused.</returns>
    internal static JsonObject? AnswerIn(JsonObject reply) =>
        reply["resonse"] as JsonObject ?? reply["response"] as JsonObject;

    /// <summary>The text of a value, whether it came as a text or a number.</summary>
    internal static string TextOf(JsonNode? node) =>
        node switch
        {
            null => "",
            JsonValue value when value.TryGetValue<string>(out var text) => text,
            _ => node.ToJsonString(),
        };
}
