using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// The cloud's tables by way of the makers' own server, which hands each request on. The server knows the player by an
/// id, which it has given, and by a temporary token.
/// </summary>
public sealed partial class DataApiTables(DataApiSettings settings, string? folder, Func<int> pageSize)
    : ITables,
        IPlayerIdentity,
        IDisposable
{
    private const string TokenIsOld = "302",
        LevelsDisagree = "303",
        TestFailed = "412",
        EnvironmentName = "live",
        DeletionEnvironment = "local";

    private readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(9) };
    private readonly SemaphoreSlim asking = new(1, 1);

    /// <summary>In memory only.</summary>
    private string token = "";

    private string? known;

    /// <summary>
    /// Who plays by now: a login can have given the device another id than the one that the server gave it.
    /// </summary>
    public Func<string>? Player { get; init; }

    /// <summary>
    /// The server finds that its levels of this player and those of the device do not belong together.
    /// </summary>
    public event Action? LevelsDiffer;

    private string? FilePath => folder is null ? null : Path.Combine(folder, FolderIdentity.FileName);

    public void Dispose()
    {
        client.Dispose();
        asking.Dispose();
    }

    // ---- Who plays ----

    public async Task<string> Get()
    {
        await SetUp("").ConfigureAwait(false);
        return known!;
    }

    public void Forget()
    {
        (known, token) = (null, "");
        if (FilePath is { } path)
            File.Delete(path);
    }

    /// <summary>
    /// Makes sure of an id and of another token than the old one. Who comes meanwhile waits for the same.
    /// </summary>
    private async Task<string> SetUp(string old)
    {
        await asking.WaitAsync().ConfigureAwait(false);
        try
        {
            if (
                known is null
                && FilePath is { } path
                && File.Exists(path)
                && (await File.ReadAllTextAsync(path).ConfigureAwait(false)).Trim() is { Length: > 20 } stored
            )
                known = stored;
            if (known is not null && token != old)
                return token;
            var root = settings.Base;
            var request = known is null
                ? await DataApiCall.Proof(client, root, settings.Text).ConfigureAwait(false)
                : new JsonObject { ["uid"] = known };
            var reply = DataApiCall.Read(
                await DataApiCall
                    .Send(client, HttpMethod.Post, new Uri(root, known is null ? "api_c.php" : "api_g.php"), request)
                    .ConfigureAwait(false)
            );
            var result = EnvelopeOf(reply)?["result"] as JsonObject;
            var given = DataApiCall.TextOf(result?["token"]);
            if (known is null)
            {
                if (DataApiCall.TextOf(result?["identity"]) is not { Length: > 0 } identity)
                    throw new NotDoneException(Outcome.Refused, "data service: no id was given");
                known = identity;
                if (FilePath is { } target)
                {
                    Directory.CreateDirectory(folder!);
                    PrivateFiles.Write(target, identity);
                }
            }

            return token =
                given.Length > 0
                    ? given
                    : throw new NotDoneException(Outcome.Refused, "data service: no token was given");
        }
        finally
        {
            asking.Release();
        }
    }

    // ---- Requests ----

    /// <summary>Hands a request on. An old token is renewed once.</summary>
    private async Task<JsonObject> Call(string script, JsonObject data, string environment = EnvironmentName)
    {
        var with = token.Length > 0 && known is not null ? token : await SetUp(token).ConfigureAwait(false);
        for (var isAgain = false; ; isAgain = true)
        {
            var body = new JsonObject
            {
                ["data"] = data.DeepClone(),
                ["uid"] = Player?.Invoke() is { Length: > 0 } player ? player : known,
                ["env"] = environment,
            };
            var reply = DataApiCall.Read(
                await DataApiCall
                    .Send(
                        client,
                        HttpMethod.Post,
                        new Uri(settings.Base, $"{script}.php?game={DataApiCall.Game}"),
                        body,
                        with
                    )
                    .ConfigureAwait(false)
            );
            if (EnvelopeOf(reply) is { } envelope)
                return envelope;
            var status = DataApiCall.TextOf(reply["error"]?["status"]);
            if (status == TokenIsOld && !isAgain)
            {
                with = await SetUp(with).ConfigureAwait(false);
                continue;
            }

            if (status == LevelsDisagree)
                LevelsDiffer?.Invoke();
            throw new NotDoneException(
                status == TestFailed ? Outcome.ConditionFailed : Outcome.Refused,
                $"data service: {script} {status}"
            );
        }
    }

    /// <summary>The server spells it in two ways.</summary>
    private static JsonObject? EnvelopeOf(JsonObject reply) =>
        reply["resonse"] as JsonObject ?? reply["response"] as JsonObject;

    private async Task Write(string script, JsonObject data)
    {
        var reply = await Call(script, data).ConfigureAwait(false);
        if (!string.Equals(DataApiCall.TextOf(reply["result"]), "true", StringComparison.OrdinalIgnoreCase))
            throw new NotDoneException(Outcome.Refused, $"data service: {script} was not done");
    }
}
