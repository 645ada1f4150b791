using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names of the files of episodes that were published after release. Each has a folder in the cloud, with a document of
/// its own, "Episode-54.xml", and one for each level. On disk all of them lie in one folder.
/// </summary>
internal static class EpisodeFiles
{
    internal const string EpisodePrefix = "Episode-";

    /// <summary>
    /// The folder of all downloaded episodes, in the player's own. Like the names of all downloaded levels, its name is
    /// enciphered.
    /// </summary>
    internal static string StoredFolder => DataEncryptor.GetStoredName("Episodelevels");

    internal static string Bucket => CloudDocuments.Bucket(live: "pl-runtime-episode", trial: "pl-runtime-episode-1");

    internal static string CloudFolder(int episode) => $"pl-episode-{episode}-xmls";

    /// <summary>The folder in the cloud with the bucket before it: "pl-runtime-episode/pl-episode-54-xmls".</summary>
    internal static string CloudPath(int episode) => $"{Bucket}/{CloudFolder(episode)}";

    /// <summary>Looks for the files of some levels in a row, and names those that are not on disk.</summary>
    internal static List<string> FindMissingLevels(int first, int count)
    {
        var folder = StoredFolder;
        return Enumerable
            .Range(first, count)
            .Select(level => $"Level-{level}.xml")
            .Where(name => !DocumentStorage.FileExistsInFolder(DataEncryptor.GetStoredName(name), folder))
            .ToList();
    }

    /// <summary>All files of an episode have been on disk, as the settings remember.</summary>
    internal static bool AreComplete(int episode) => Settings.GetInt(CompleteKey(episode)) != 0;

    internal static void SetComplete(int episode, bool areComplete) =>
        Settings.SetInt(CompleteKey(episode), areComplete ? 1 : 0);

    private static string CompleteKey(int episode) => $"RuntimeEpisode_{episode}_xmlDownloaded";
}
