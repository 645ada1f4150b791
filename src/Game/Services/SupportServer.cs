using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends forms to the makers' support server. Players fill them in, except one: telephone editions report which
/// advertisement has brought the player. Its host is a build value; without one nothing leaves the device.
/// </summary>
public static class SupportServer
{
    /// <summary>Sends the fields of a form to a path of the server. Tests put their own method here.</summary>
    public static Func<string, IReadOnlyList<KeyValuePair<string, string>>, Task<string?>> Poster = Send;

    /// <returns>Ends with the reply, or with null if the request has failed.</returns>
    public static Task<string?> Post(string path, IReadOnlyList<KeyValuePair<string, string>> fields) =>
        Poster(path, fields);

    private static Task<string?> Send(string path, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        var end = new TaskCompletionSource<string?>();
        Online.Send(
            "tell the support",
            services => services.Web.Post(WebHost.Support, path, fields),
            answer => end.SetResult(answer.Value),
            RequestTimeout.Web
        );
        return end.Task;
    }
}
