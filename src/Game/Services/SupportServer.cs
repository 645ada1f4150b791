using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Sends forms to the maker's support server. Its host is a build value; without one nothing leaves the device.</summary>
public static class SupportServer
{
    /// <summary>Takes path and fields; tests put their own here.</summary>
    public static Func<string, IReadOnlyList<KeyValuePair<string, string>>, Task<string?>> Poster = Send;

    /// <summary>Ends with the reply, or with none if the request has failed.</summary>
    public static Task<string?> Post(string path, IReadOnlyList<KeyValuePair<string, string>> fields) => Poster(path, fields);

    private static Task<string?> Send(string path, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        var end = new TaskCompletionSource<string?>();
        Online.Ask("tell the support", services => services.Web.Post(WebHost.Support, path, fields), answer => end.SetResult(answer.Value), RequestTimeout.Web);
        return end.Task;
    }
}
