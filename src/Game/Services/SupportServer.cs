using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends forms to the maker's support server. Its host is a build value; without one nothing leaves the device.</summary>
public static class SupportServer
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Takes path and fields; tests put their own here.</summary>
    public static Func<string, IReadOnlyList<KeyValuePair<string, string>>, Task<string?>> Poster = Send;

    /// <summary>Ends with the reply, or with none if the request has failed.</summary>
    public static Task<string?> Post(string path, IReadOnlyList<KeyValuePair<string, string>> fields) => Poster(path, fields);

    private static Task<string?> Send(string path, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        var host = KeyManager.Instance.GetFieldValue_string("SupportHost", "");
        return host.Length == 0 ? Task.FromResult<string?>(null) : Task.Run(() => SendTo(new Uri($"https://{host}{path}"), fields));
    }

    private static async Task<string?> SendTo(Uri address, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        try
        {
            using var client = new HttpClient { Timeout = Patience };
            using var form = new FormUrlEncodedContent(fields);
            using var reply = await client.PostAsync(address, form);
            return reply.IsSuccessStatusCode ? await reply.Content.ReadAsStringAsync() : null;
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException)
        {
            Log.Warn($"{address} did not answer: {e.Message}");
            return null;
        }
    }
}
