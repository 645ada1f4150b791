using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Tells the makers' server who asks. The server gives each device an id, once, and a token, which must come with every
/// request and is good for a while.
/// </summary>
/// <param name="folder">The player's, where the id is kept; null to keep none.</param>
internal sealed class DataApiLogin(DataApiSettings settings, HttpClient client, string? folder) : IDisposable
{
    private const string NoToken = "";

    /// <summary>The scripts of the server that log in a device without an id, and one that has an id.</summary>
    private const string NewDeviceScript = "api_c.php",
        KnownDeviceScript = "api_g.php";

    private readonly IdentityFile file = new(folder);

    /// <summary>One request asks for a token at a time. Others that need one wait for it.</summary>
    private readonly SemaphoreSlim tokenLock = new(1, 1);

    /// <summary>Kept in memory only; <see cref="NoToken"/> before the first request.</summary>
    private string token = NoToken;

    /// <summary>The id that the server has given this device; null before it is asked for or read.</summary>
    internal string? Identity { get; private set; }

    public void Dispose() => tokenLock.Dispose();

    internal void Reset()
    {
        (Identity, token) = (null, NoToken);
        file.Delete();
    }

    /// <summary>Gives a token, and asks the server for it if need be. Then there is an id, too.</summary>
    /// <param name="refused">A token that the server finds too old; any other will do.</param>
    internal async Task<string> GetToken(string refused = NoToken)
    {
        await tokenLock.WaitAsync().ConfigureAwait(false);
        try
        {
            Identity ??= file.Read();
            // Before the first request there is none: then both are NoToken.
            var isTokenGood = Identity is not null && token != refused;
            if (!isTokenGood)
                token = await RequestToken().ConfigureAwait(false);
            return token;
        }
        finally
        {
            tokenLock.Release();
        }
    }

    private async Task<string> RequestToken()
    {
        var root = settings.RequireAddress();
        var isNewDevice = Identity is null;
        var address = new Uri(root, isNewDevice ? NewDeviceScript : KnownDeviceScript);
        var request = isNewDevice
            ? await DataApiCall.CreateProof(client, root, settings.Secret).ConfigureAwait(false)
            : new JsonObject { ["uid"] = Identity };
        var reply = await DataApiCall.Send(client, HttpMethod.Post, address, request).ConfigureAwait(false);
        var result = DataApiCall.AnswerIn(DataApiCall.Read(reply))?["result"] as JsonObject;

        if (isNewDevice)
            KeepIdentity(DataApiCall.TextOf(result?["identity"]));
        return DataApiCall.TextOf(result?["token"]) is { Length: > 0 } newToken
            ? newToken
            : throw new RequestFailedException(Outcome.Refused, "data service: no token was given");
    }

    private void KeepIdentity(string given)
    {
        if (given.Length == 0)
            throw new RequestFailedException(Outcome.Refused, "data service: no id was given");
        Identity = given;
        file.Write(given);
    }
}
