using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches lists and pictures of the maker's other games from the cloud.</summary>
internal static class OtherGamesCloud
{
    /// <summary>The store in the cloud that has the files.</summary>
    private static string Bucket => CloudBuild.IsTrial ? "spotaddata" : "spotadlive";

    /// <param name="folder">A folder in the cloud's store.</param>
    /// <param name="fileName">A file in that folder.</param>
    /// <param name="callback">Gets the content, or null if the file cannot be fetched. Without a network it gets null
    /// at once.</param>
    internal static void Fetch(string folder, string fileName, Action<byte[]?> callback)
    {
        if (!Internet.IsReachable)
        {
            callback(null);
            return;
        }

        var path = $"{Bucket}/{folder}";
        Online.Send(
            "fetch a file of another game",
            services => services.ObjectStore.Read(path, fileName),
            answer =>
            {
                if (answer.Value is null)
                    Log.Warn($"A file of another game cannot be fetched: {folder}/{fileName}");
                callback(answer.Value);
            }
        );
    }
}
