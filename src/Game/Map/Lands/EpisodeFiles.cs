using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names of the files of episodes that were published after release. Each has a folder in the cloud, with a document of
/// its own, "Episode-54.xml", and one for each level. On disk all of them lie in one folder.
/// </summary>
internal static class EpisodeFiles
{
    internal const string EpisodePrefix = "Episode-";

    /// <summary>The folder of all downloaded episodes, before its name is enciphered.</summary>
    internal const string DiskFolder = "Episodelevels";

    internal static string CloudFolder(int episode) => $"pl-episode-{episode}-xmls";

    /// <summary>Where in the cloud the folder with the files of an episode lies, and its name.</summary>
    internal static string CloudPath(int episode) => "pl-runtime-episode/" + CloudFolder(episode);

    /// <param name="path">Such as "pl-runtime-episode/pl-episode-54-xmls"; without a number in that place there is no
    /// episode, 0.</param>
    internal static int EpisodeIn(string path)
    {
        var words = path.Split('/') is [_, var folder, ..] ? folder.Split('-') : [];
        return words.Length > 2 ? words[2].ToIntOrDefault(0) : 0;
    }

    /// <summary>Names of the files that are not on disk, of some levels in a row.</summary>
    /// <param name="folder">Where all downloaded episodes lie.</param>
    internal static List<string> FindMissingLevels(int first, int count, string folder) =>
        Enumerable
            .Range(first, count)
            .Select(level => $"Level-{level}.xml")
            .Where(name => !DocumentStorage.FileExistsInFolder(DataEncryptor.GetStoredName(name), folder))
            .ToList();

    /// <summary>All files of an episode have been on disk.</summary>
    internal static bool AreComplete(int episode) => Settings.GetInt(CompleteKey(episode)) != 0;

    internal static void SetComplete(int episode, bool areComplete) =>
        Settings.SetInt(CompleteKey(episode), areComplete ? 1 : 0);

    private static string CompleteKey(int episode) => $"RuntimeEpisode_{episode}_xmlDownloaded";
}
