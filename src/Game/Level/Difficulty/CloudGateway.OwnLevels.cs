using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Downloads levels that were made for this player alone. The player's profile in the cloud names them: "40_SPL" is an
/// easier form of level 40.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// How many of these levels are not here yet. Those that could not be read stay in this count until the next
    /// download.
    /// </summary>
    internal int OwnLevelsToCome { get; private set; }

    /// <param name="levelNames">Such as "40_SPL".</param>
    /// <param name="bucket">The cloud's folder that has the files.</param>
    internal void DownloadOwnLevels(IReadOnlyCollection<string> levelNames, string bucket)
    {
        OwnLevelsToCome = levelNames.Count;
        foreach (var levelName in levelNames)
        {
            if (IsOwnLevelNeeded(levelName))
                DownloadOwnLevel(levelName, bucket);
            else
                OwnLevelsToCome--;
        }
    }

    /// <summary>False if the player has passed the level, or has its file already.</summary>
    private static bool IsOwnLevelNeeded(string levelName)
    {
        var level = levelName.Split('_')[0].ToIntOrDefault(0);
        if (level < UserProfile.LastUnlockedLevel)
            return false;
        var storedName = FormattableString.Invariant($"Level-{level}_SPL");
        return !StoredLevels.Has(storedName, fromEpisodes: false) || LevelReader.IsOutdated(storedName);
    }

    private void DownloadOwnLevel(string levelName, string bucket)
    {
        var file = $"Level-{levelName}.xml";
        AskForDocument(bucket, file, Store, LevelRoot);

        void Store(XDocument? document)
        {
            if (document is null)
                return;
            SaveLevelFile(DataEncryptor.GetStoredName(file), document);
            OwnLevelsToCome--;
        }
    }
}
