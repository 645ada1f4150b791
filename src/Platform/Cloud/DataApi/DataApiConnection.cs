using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Sends requests to the makers' own server, which hands them on to the cloud. <see cref="DataApiLogin"/> tells it who
/// asks.
/// </summary>
public sealed class DataApiConnection : IPlayerIdentity, IDisposable
{
    /// <summary>What the server answers to requests that it refuses.</summary>
    private const string TokenIsOld = "302",
        LevelsDisagree = "303",
        TestFailed = "412";

    /// <summary>
    /// The server's names for its two parts: one does nearly everything, and the other only deletes. Both are for
    /// players.
    /// </summary>
    internal const string DefaultEnvironment = "live",
        DeletionEnvironment = "local";

    private readonly DataApiSettings settings;
    private readonly HttpClient client = new() { Timeout = CloudCalls.Timeout };
    private readonly DataApiLogin login;

    /// <param name="folder">The player's, where their id is kept; null to keep none.</param>
    public DataApiConnection(DataApiSettings settings, string? folder)
    {
        this.settings = settings;
        login = new DataApiLogin(settings, client, folder);
    }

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
        login.Dispose();
    }

    // ---- The id of this device ----

    public async Task<string> Get()
    {
        // A new player gets the id together with the first token.
        await login.GetToken().ConfigureAwait(false);
        return login.Identity!;
    }

    public void Reset() => login.Reset();

    // ---- Requests ----

    /// <summary>
    /// Sends a request, and once more with a new token if the server finds the old one too old. Throws a
    /// <see cref="RequestFailedException"/> if the server refuses it.
    /// </summary>
    /// <param name="script">The part of the server that answers, such as "api1".</param>
    internal async Task<JsonObject> Call(string script, JsonObject data, string environment = DefaultEnvironment)
    {
        var token = await login.GetToken().ConfigureAwait(false);
        var reply = await Send(script, data, environment, token).ConfigureAwait(false);
        if (RefusalIn(reply) == TokenIsOld)
        {
            token = await login.GetToken(refused: token).ConfigureAwait(false);
            reply = await Send(script, data, environment, token).ConfigureAwait(false);
        }

        if (DataApiCall.AnswerIn(reply) is { } answer)
            return answer;
        var refusal = RefusalIn(reply);
        if (refusal == LevelsDisagree)
            LevelsDiffer?.Invoke();
        throw FailureOf(script, refusal);
    }

    private static RequestFailedException FailureOf(string script, string refusal)
    {
        var outcome = refusal == TestFailed ? Outcome.ConditionFailed : Outcome.Refused;
        return new RequestFailedException(outcome, $"data service: {script} {refusal}");
    }

    private async Task<JsonObject> Send(string script, JsonObject data, string environment, string token)
    {
        var address = new Uri(settings.RequireAddress(), $"{script}.php?game={DataApiCall.Game}");
        var body = new JsonObject
        {
            ["data"] = data.DeepClone(),
            ["uid"] = Player?.Invoke() is { Length: > 0 } player ? player : login.Identity,
            ["env"] = environment,
        };
        var reply = await DataApiCall.Send(client, HttpMethod.Post, address, body, token).ConfigureAwait(false);
        return DataApiCall.Read(reply);
    }

    /// <summary>The number with which the server has refused a request; empty if it has not.</summary>
    private static string RefusalIn(JsonObject reply) =>
        DataApiCall.AnswerIn(reply) is null ? DataApiCall.TextOf(reply["error"]?["status"]) : "";
}
