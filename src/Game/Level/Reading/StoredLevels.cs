using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>Reads levels that have been downloaded, from the player's folder.</summary>
public static class StoredLevels
{
    /// <summary>Whether a level is there and can be read.</summary>
    public static bool Has(string levelName, bool fromEpisodes) => Read(levelName, fromEpisodes) is not null;

    /// <summary>Null if the file is missing or damaged.</summary>
    /// <param name="levelName">Such as "Level-12".</param>
    /// <param name="fromEpisodes">The level belongs to an episode that was added after release, and lies in the folder
    /// of those.</param>
    public static XDocument? Read(string levelName, bool fromEpisodes)
    {
        var file = DataEncryptor.GetStoredName(levelName + ".xml");
        var path = fromEpisodes ? DocumentStorage.Join(EpisodeFiles.StoredFolder, file) : file;
        return DocumentStorage.ReadStored(path, isEncrypted: true);
    }
}
