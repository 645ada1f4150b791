using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches lists and pictures of the maker's other games.</summary>
internal static class OtherGameFiles
{
    /// <param name="bucket">The store in the cloud.</param>
    /// <param name="folder">A folder in it.</param>
    /// <param name="fileName">A file in that folder.</param>
    /// <param name="callback">Gets the content, or null if there is no such file. Without a network it gets null at
    /// once.</param>
    internal static void Fetch(string bucket, string folder, string fileName, Action<byte[]?> callback)
    {
        if (!Internet.IsReachable)
        {
            callback(null);
            return;
        }

        Online.Ask(
            "fetch a file of another game",
            services => services.ObjectStore.Read($"{bucket}/{folder}", fileName),
            answer =>
            {
                if (answer.Value is null)
                    Log.Warn($"A file of another game cannot be fetched: {folder}/{fileName}");
                callback(answer.Value);
            }
        );
    }
}
