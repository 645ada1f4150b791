namespace Pelloria.Platform;

/// <summary>
/// Calls the makers' servers whose addresses are set, over a safe connection only.
/// </summary>
/// <param name="addressOf">Empty for a server without an address.</param>
/// <param name="world">Answers in place of such a server.</param>
public sealed class HttpWeb(Func<WebHost, string> addressOf, IWeb world) : IWeb, IDisposable
{
    /// <summary>
    /// The game waits two seconds longer, and so hears why a call has failed. For the server's time it waits only ten.
    /// </summary>
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(58);

    private readonly Lazy<HttpClient> client = new(() => new HttpClient { Timeout = Timeout });

    public Task<string> Get(WebHost host, string path) =>
        Find(host, path) is { } address ? Call(host, () => client.Value.GetAsync(address)) : world.Get(host, path);

    public Task<string> Post(WebHost host, string path, IReadOnlyList<KeyValuePair<string, string>> fields) =>
        Find(host, path) is { } address
            ? Call(host, () => client.Value.PostAsync(address, new FormUrlEncodedContent(fields)))
            : world.Post(host, path, fields);

    public void Dispose()
    {
        if (client.IsValueCreated)
            client.Value.Dispose();
    }

    /// <returns>Null if the build has no address for this server.</returns>
    private Uri? Find(WebHost host, string path)
    {
        var name = addressOf(host);
        if (name.Length == 0)
            return null;
        // A path such as "//example.org/" would lead to another host.
        if (
            Uri.TryCreate($"https://{name}", UriKind.Absolute, out var root)
            && path.StartsWith('/')
            && Uri.TryCreate(root, path, out var address)
            && address.Host == root.Host
        )
            return address;
        throw new RequestFailedException(Outcome.Refused, $"{host}: no address that could be called");
    }

    private static async Task<string> Call(WebHost host, Func<Task<HttpResponseMessage>> call)
    {
        try
        {
            using var reply = await call().ConfigureAwait(false);
            if (!reply.IsSuccessStatusCode)
                throw new RequestFailedException(Outcome.Refused, $"{host}: {(int)reply.StatusCode}");
            return await reply.Content.ReadAsStringAsync().ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or IOException)
        {
            throw new RequestFailedException(Outcome.Unreachable, $"{host}: {e.GetType().Name}", e);
        }
    }
}
