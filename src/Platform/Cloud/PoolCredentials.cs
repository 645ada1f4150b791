using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// The temporary keys that come with a player's id in the cloud. They stay in memory, and new ones are fetched before
/// the old ones end.
/// </summary>
internal sealed class PoolCredentials(PoolIdentity identity) : RefreshingAWSCredentials
{
    /// <summary>For calls that block their thread. The game makes none.</summary>
    protected override CredentialsRefreshState GenerateNewCredentials() =>
        GenerateNewCredentialsAsync().GetAwaiter().GetResult();

    protected override async Task<CredentialsRefreshState> GenerateNewCredentialsAsync()
    {
        // If another player takes over while the keys are on their way, they are still those of the last one.
        while (true)
        {
            var id = await identity.Get().ConfigureAwait(false);
            var keys = await FetchKeysOf(id).ConfigureAwait(false);
            if (await identity.Get().ConfigureAwait(false) == id)
                return keys;
        }
    }

    private async Task<CredentialsRefreshState> FetchKeysOf(string id)
    {
        var answer = await identity.Call("GetCredentialsForIdentity", new { IdentityId = id }).ConfigureAwait(false);
        var keys = answer.GetProperty("Credentials");
        var credentials = new ImmutableCredentials(
            keys.GetProperty("AccessKeyId").GetString(),
            keys.GetProperty("SecretKey").GetString(),
            keys.GetProperty("SessionToken").GetString()
        );
        return new CredentialsRefreshState(credentials, DateTime.UtcNow + CloudCalls.KeyLifetime);
    }
}
