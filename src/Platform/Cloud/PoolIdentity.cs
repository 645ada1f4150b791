using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using Amazon.Runtime;

namespace Pelloria.Platform;

/// <summary>
/// The player's id from the cloud's pool of identities. <see cref="PoolCredentials"/> gets the keys that come with it.
/// </summary>
public sealed class PoolIdentity(CloudSettings settings, string? folder) : IPlayerIdentity
{
    private const string Service = "AWSCognitoIdentityService",
        MediaType = "application/x-amz-json-1.1";

    private static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(8) };

    private readonly SemaphoreSlim idLock = new(1, 1);
    private readonly IdentityFile file = new(folder);

    /// <summary>Null until the id has been read from the file, or asked for.</summary>
    private string? knownId;

    public async Task<string> Get()
    {
        if (knownId is not null)
            return knownId;
        await idLock.WaitAsync().ConfigureAwait(false);
        try
        {
            knownId ??= file.Read();
            if (knownId is not null)
                return knownId;
            var answer = await Call("GetId", new { IdentityPoolId = settings.IdentityPool }).ConfigureAwait(false);
            knownId = answer.GetProperty("IdentityId").GetString()!;
            file.Write(knownId);
            return knownId;
        }
        finally
        {
            idLock.Release();
        }
    }

    /// <summary>Forgets the id, and the keys that come with it.</summary>
    public void Reset()
    {
        // Without the lock: whoever holds that may be waiting for the network.
        knownId = null;
        file.Delete();
        Keys.ClearCredentials();
    }

    /// <summary>The same object for all who sign with it, so that <see cref="Reset"/> reaches them.</summary>
    public RefreshingAWSCredentials Keys => field ??= new PoolCredentials(this);

    internal static string AddressIn(string region) => $"https://cognito-identity.{region}.amazonaws.com/";

    /// <summary>Asks the service of the pools, which needs no keys.</summary>
    /// <param name="action">What it is to do, such as "GetId".</param>
    internal async Task<JsonElement> Call(string action, object content)
    {
        var address = settings.IdentityAddress.Length > 0 ? settings.IdentityAddress : AddressIn(settings.Region);
        using var request = new HttpRequestMessage(HttpMethod.Post, address);
        request.Headers.Add("X-Amz-Target", $"{Service}.{action}");
        request.Content = new StringContent(JsonSerializer.Serialize(content), Encoding.UTF8);
        request.Content.Headers.ContentType = new MediaTypeHeaderValue(MediaType);
        return await Send(request, action).ConfigureAwait(false);
    }

    internal static async Task<JsonElement> Send(HttpRequestMessage request, string action)
    {
        try
        {
            using var reply = await Client.SendAsync(request).ConfigureAwait(false);
            var text = await reply.Content.ReadAsStringAsync().ConfigureAwait(false);
            // The text may name the player: only the number is told.
            if (!reply.IsSuccessStatusCode)
                throw new RequestFailedException(
                    (int)reply.StatusCode >= 500 ? Outcome.Unreachable : Outcome.Refused,
                    $"{action}: {(int)reply.StatusCode}"
                );
            using var document = JsonDocument.Parse(text);
            return document.RootElement.Clone();
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or JsonException)
        {
            throw new RequestFailedException(Outcome.Unreachable, $"{action}: {e.GetType().Name}", e);
        }
    }
}
