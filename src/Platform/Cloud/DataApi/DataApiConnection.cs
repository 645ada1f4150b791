using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Sends requests to the makers' own server, which hands them on to the cloud. The server knows the player by an id,
/// which it has given, and by a temporary token.
/// </summary>
/// <param name="folder">The player's, where the id is kept; null to keep none.</param>
public sealed class DataApiConnection(DataApiSettings settings, string? folder) : IPlayerIdentity, IDisposable
{
    /// <summary>What the server answers to requests that it refuses.</summary>
    private const string TokenIsOld = "302",
        LevelsDisagree = "303",
        TestFailed = "412";

    /// <summary>What the server calls its two parts: one only deletes, the other does all else.</summary>
    internal const string UsualEnvironment = "live",
        DeletionEnvironment = "local";

    private readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(9) };
    private readonly SemaphoreSlim asking = new(1, 1);
    private readonly IdentityFile file = new(folder);

    /// <summary>The id that the server has given this device; null before it is asked for or read.</summary>
    private string? identity;

    private const string NoToken = "";

    /// <summary>Kept in memory only; <see cref="NoToken"/> before the first request.</summary>
    private string token = NoToken;

    /// <summary>
    /// Who plays by now: a login can have given the device another id than the one that the server gave it.
    /// </summary>
    public Func<string>? Player { get; init; }

    /// <summary>
    /// The server finds that its levels of this player and those of the device do not belong together.
    /// </summary>
    public event Action? LevelsDiffer;

    public void Dispose()
    {
        client.Dispose();
        asking.Dispose();
    }

    // ---- Who plays ----

    public async Task<string> Get()
    {
        // A new player gets the id together with the first token.
        await GetTokenAfter(NoToken).ConfigureAwait(false);
        return identity!;
    }

    public void Forget()
    {
        (identity, token) = (null, NoToken);
        file.Delete();
    }

    /// <summary>
    /// Gives the token that follows an old one, and asks the server for it if need be. Several requests may find the
    /// same token old: the first one gets a new one, and the others wait for that.
    /// </summary>
    /// <param name="oldToken">The one that can't be used any more, or <see cref="NoToken"/>: any other will do.</param>
    private async Task<string> GetTokenAfter(string oldToken)
    {
        await asking.WaitAsync().ConfigureAwait(false);
        try
        {
            identity ??= file.Read();
            var hasNewerToken = identity is not null && token != oldToken;
            if (hasNewerToken)
                return token;

            var result = await AskForToken().ConfigureAwait(false);
            if (identity is null)
                KeepIdentity(DataApiCall.TextOf(result?["identity"]));
            if (DataApiCall.TextOf(result?["token"]) is not { Length: > 0 } newToken)
                throw new NotDoneException(Outcome.Refused, "data service: no token was given");
            token = newToken;
            return token;
        }
        finally
        {
            asking.Release();
        }
    }

    /// <summary>A device without an id gets one with its first token.</summary>
    private async Task<JsonObject?> AskForToken()
    {
        var root = settings.Base;
        var (script, request) = identity is null
            ? ("api_c.php", await DataApiCall.Proof(client, root, settings.Text).ConfigureAwait(false))
            : ("api_g.php", new JsonObject { ["uid"] = identity });
        var answer = await DataApiCall
            .Send(client, HttpMethod.Post, new Uri(root, script), request)
            .ConfigureAwait(false);
        return EnvelopeOf(DataApiCall.Read(answer))?["result"] as JsonObject;
    }

    private void KeepIdentity(string given)
    {
        if (given.Length == 0)
            throw new NotDoneException(Outcome.Refused, "data service: no id was given");
        identity = given;
        file.Write(given);
    }

    // ---- Requests ----

    /// <summary>
    /// Sends a request, and once more with a new token if the server finds the old one too old. Throws a
    /// <see cref="NotDoneException"/> if the server refuses it.
    /// </summary>
    /// <param name="script">The part of the server that answers, such as "api1".</param>
    internal async Task<JsonObject> Call(string script, JsonObject data, string environment = UsualEnvironment)
    {
        var hasToken = token.Length > 0 && identity is not null;
        var usedToken = hasToken ? token : await GetTokenAfter(token).ConfigureAwait(false);
        var reply = await Send(script, data, environment, usedToken).ConfigureAwait(false);
        if (RefusalIn(reply) == TokenIsOld)
        {
            var newToken = await GetTokenAfter(usedToken).ConfigureAwait(false);
            reply = await Send(script, data, environment, newToken).ConfigureAwait(false);
        }

        if (EnvelopeOf(reply) is { } envelope)
            return envelope;
        var refusal = RefusalIn(reply);
        if (refusal == LevelsDisagree)
            LevelsDiffer?.Invoke();
        throw new NotDoneException(
            refusal == TestFailed ? Outcome.ConditionFailed : Outcome.Refused,
            $"data service: {script} {refusal}"
        );
    }

    private async Task<JsonObject> Send(string script, JsonObject data, string environment, string usedToken)
    {
        var address = new Uri(settings.Base, $"{script}.php?game={DataApiCall.Game}");
        var body = new JsonObject
        {
            ["data"] = data.DeepClone(),
            ["uid"] = Player?.Invoke() is { Length: > 0 } player ? player : identity,
            ["env"] = environment,
        };
        var answer = await DataApiCall.Send(client, HttpMethod.Post, address, body, usedToken).ConfigureAwait(false);
        return DataApiCall.Read(answer);
    }

    /// <summary>The number with which the server has refused a request; empty if it has not.</summary>
    private static string RefusalIn(JsonObject reply) =>
        EnvelopeOf(reply) is null ? DataApiCall.TextOf(reply["error"]?["status"]) : "";

    /// <summary>The part of a reply that holds the answer. The server spells its name in two ways.</summary>
    /// <returns>Null if the request was refused.</returns>
    private static JsonObject? EnvelopeOf(JsonObject reply) =>
        reply["resonse"] as JsonObject ?? reply["response"] as JsonObject;
}
