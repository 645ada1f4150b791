using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sends forms to the maker's support server. Its host is a build value; without one nothing leaves the device.</summary>
public static class SupportServer
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Takes path and fields; tests put their own here.</summary>
    public static Func<string, IReadOnlyList<KeyValuePair<string, string>>, Task> Poster = Send;

    /// <summary>Ends when the reply is there or the request has failed; the reply is of no interest.</summary>
    public static Task Post(string path, IReadOnlyList<KeyValuePair<string, string>> fields) => Poster(path, fields);

    private static Task Send(string path, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        var host = KeyManager.Instance.GetFieldValue_string("SupportHost", "");
        return host.Length == 0 ? Task.CompletedTask : Task.Run(() => SendTo(new Uri($"https://{host}{path}"), fields));
    }

    private static async Task SendTo(Uri address, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        try
        {
            using var client = new HttpClient { Timeout = Patience };
            using var form = new FormUrlEncodedContent(fields);
            using var reply = await client.PostAsync(address, form);
        }
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException)
        {
            Log.Warn($"{address} did not answer: {e.Message}");
        }
    }
}
