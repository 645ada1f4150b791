using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Reads and stores levels that were downloaded, in the player's folder. They belong to episodes that were added later,
/// or are played in place of levels that came with the game. <see cref="DownloadHistory"/> says which of them are
/// faulty or out of date.
/// </summary>
internal static class DownloadedLevels
{
    /// <summary>The name of the root element of a level.</summary>
    internal const string RootName = "Level";

    /// <summary>Whether a level is there and can be read.</summary>
    internal static bool Has(string levelName, bool fromEpisodes) => Read(levelName, fromEpisodes) is not null;

    /// <summary>Null if the file is missing or damaged.</summary>
    /// <param name="levelName">Such as "Level-12".</param>
    /// <param name="fromEpisodes">The level belongs to an episode that was added after release, and lies in the folder
    /// of those.</param>
    internal static XDocument? Read(string levelName, bool fromEpisodes)
    {
        var storedName = DownloadHistory.StoredName(levelName);
        var path = fromEpisodes ? DocumentStorage.Join(EpisodeFiles.StoredFolder, storedName) : storedName;
        return DocumentStorage.ReadStored(path, isEncrypted: true);
    }

    /// <summary>Stores a level file, in place of an older one with this name.</summary>
    /// <param name="storedName">What the file is called in the player's folder.</param>
    /// <param name="lastReplaced">Builds up to this <see cref="LevelFixes.IncludedVersion"/> play the file in place of
    /// their own level; by default those up to this build.</param>
    internal static void Save(string storedName, XDocument document, int? lastReplaced = null)
    {
        DocumentStorage.SaveInFolder(document, storedName, folder: "", isEncrypted: true);
        DownloadHistory.RecordNewFile(storedName, lastReplaced ?? LevelFixes.IncludedVersion);
    }
}
