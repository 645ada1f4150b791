using System.Text.Json.Nodes;
using Pelloria.Testing;

namespace Pelloria.Platform.Tests;

/// <summary>
/// The makers' data server on loopback. It knows devices by an id, gives them tokens, and does in the tables what
/// requests with a token ask for.
/// </summary>
internal sealed class DataServer : IDisposable
{
    /// <summary>Only the server and the game know this text.</summary>
    private const string Secret = "sweets for twenty-three";

    /// <summary>
    /// The server's time. A new device sends it back, together with a proof that it knows the secret.
    /// </summary>
    private const string Time = "1234";

    /// <summary>The scripts that tell the time, and let new and known devices in.</summary>
    private const string TimeScript = "api_t.php",
        NewDeviceScript = "api_c.php",
        KnownDeviceScript = "api_g.php";

    /// <summary>The script that gives keys to the cloud's own services.</summary>
    private const string KeysScript = "api_token.php";

    /// <summary>How the server says why it does nothing.</summary>
    private const int Refused = 400,
        TokenIsOld = 302,
        TestHasFailed = 412;

    private readonly BareServer server = new();

    /// <summary>Does what a request asks for, and returns the reply.</summary>
    private readonly Func<TableOperation, JsonObject, JsonObject> doInTables;

    /// <summary>How many tokens have been given. Only the last one counts: its name ends with this number.</summary>
    private int tokens;

    /// <param name="world">Used if no stand-in for the cloud runs, which also judges how requests are written.</param>
    internal DataServer(ITables world)
    {
        if (Emulators.AreRunning)
            Emulators.AwaitTables();
        doInTables = Emulators.AreRunning ? CloudRelay.Do : new WorldOperations(world).Do;
        server.Answer = Answer;
    }

    internal DataApiSettings Settings => new(server.Address, Secret);

    /// <summary>
    /// Scripts that were called, with the game's code and the environment that the request names: "api2.php?game=PL3
    /// live".
    /// </summary>
    internal List<string> Calls { get; } = [];

    /// <summary>Given instead of an answer, once each.</summary>
    internal Queue<string> Faults { get; } = new();

    /// <summary>The latest request's content.</summary>
    internal string Content { get; private set; } = "";

    public void Dispose() => server.Dispose();

    private string Answer(string request)
    {
        var script = request.Split(' ')[1]["/vovavazu/talapi/".Length..];
        Content = BareServer.ContentOf(request);
        if (script == TimeScript)
            return BareServer.Json(Time);

        var body = JsonNode.Parse(Content)!.AsObject();
        Calls.Add($"{script} {body["env"]}".Trim());
        return script switch
        {
            NewDeviceScript => LetIn(body["key2"]!.GetValue<string>() == DataApiCall.Md5Sum($"{Secret},{Time}")),
            KnownDeviceScript => LetIn(body["uid"]!.GetValue<string>().StartsWith("api:", StringComparison.Ordinal)),
            KeysScript => BareServer.Json("""{"AccessKeyId":"S3RVER","SecretKey":"S3RVER","SessionToken":"any"}"""),
            _ => AskTables(script, request, body["data"]!.AsObject()),
        };
    }

    /// <summary>Gives the device a new token.</summary>
    private string LetIn(bool isKnown)
    {
        if (!isKnown)
            return Fault(Refused);
        var result = new JsonObject { ["token"] = $"t{++tokens}", ["identity"] = $"api:{Guid.NewGuid()}" };
        // The real server spells it so.
        var reply = new JsonObject { ["resonse"] = new JsonObject { ["result"] = result } };
        return BareServer.Json(reply.ToJsonString());
    }

    private string AskTables(string script, string request, JsonObject data)
    {
        if (Faults.TryDequeue(out var fault))
            return BareServer.Json(fault);
        if (!request.Contains($"Authorization: Bearer t{tokens}\r\n", StringComparison.Ordinal))
            return Fault(TokenIsOld);
        try
        {
            var reply = doInTables(OperationOf(script), data);
            return BareServer.Json(new JsonObject { ["response"] = reply }.ToJsonString());
        }
        catch (RequestFailedException e)
        {
            return Fault(e.Outcome == Outcome.ConditionFailed ? TestHasFailed : Refused);
        }
    }

    /// <summary>Each operation has a script of its own.</summary>
    private static TableOperation OperationOf(string script) =>
        script.Split('?')[0] switch
        {
            "api1.php" => TableOperation.Scan,
            "api2.php" => TableOperation.Query,
            "api3.php" => TableOperation.PutItem,
            "api4.php" => TableOperation.UpdateItem,
            "api5.php" => TableOperation.DeleteItem,
            _ => throw new ArgumentException($"There is no script {script}"),
        };

    private static string Fault(int status) => BareServer.Json($$$"""{"error":{"status":"{{{status}}}"}}""");

    /// <param name="result">The rows that were asked for, or "True" for a change.</param>
    /// <param name="next">The row after which the next page begins; null if there is none.</param>
    internal static JsonObject Reply(JsonNode result, JsonNode? next)
    {
        var reply = new JsonObject { ["result"] = result, ["status"] = 200 };
        if (next is not null)
            reply["LastEvaluatedKey"] = next;
        return reply;
    }
}
