using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// Temporary keys for the cloud's services, which the makers' server gives to whoever proves that the game asks.
/// </summary>
internal sealed class DirectCloudKeys(DataApiSettings settings, DirectCloudEnvironment environment)
    : RefreshingAWSCredentials
{
    private readonly HttpClient client = new() { Timeout = CloudCalls.Timeout };

    protected override CredentialsRefreshState GenerateNewCredentials() =>
        GenerateNewCredentialsAsync().GetAwaiter().GetResult();

    protected override async Task<CredentialsRefreshState> GenerateNewCredentialsAsync()
    {
        var root = new Uri(settings.RequireAddress(), environment.KeyServerPath);
        var proof = await DataApiCall.CreateProof(client, root, settings.Secret).ConfigureAwait(false);
        var address = new Uri(root, "api_token.php");
        var answer = await DataApiCall.Send(client, HttpMethod.Post, address, proof).ConfigureAwait(false);
        var reply = DataApiCall.Read(answer);
        var keys = new ImmutableCredentials(Part("AccessKeyId"), Part("SecretKey"), Part("SessionToken"));
        return new CredentialsRefreshState(keys, DateTime.UtcNow + CloudCalls.KeyLifetime);

        string Part(string name) =>
            DataApiCall.TextOf(reply[name]) is { Length: > 0 } text
                ? text
                : throw new RequestFailedException(Outcome.Refused, "data service: no keys were given");
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            client.Dispose();
        base.Dispose(disposing);
    }
}
