namespace Pelloria.Game;

/// <summary>
/// Downloads levels that were made for this player alone. The player's profile in the cloud names them: "40_SPL" is an
/// easier form of level 40.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>How many of these levels have not been downloaded yet.</summary>
    internal int OwnLevelsToCome { get; private set; }

    internal void DownloadOwnLevels(IReadOnlyCollection<string> levels, string bucket)
    {
        OwnLevelsToCome = levels.Count;
        foreach (var level in levels)
            DownloadOwnLevel(level, bucket);
    }

    /// <param name="levelName">Such as "40_SPL".</param>
    /// <param name="bucket">The cloud's folder that has the file.</param>
    private void DownloadOwnLevel(string levelName, string bucket)
    {
        var level = levelName.Split('_')[0].ToIntOrDefault(0);
        var special = FormattableString.Invariant($"Level-{level}_SPL");
        var isStored =
            UserProfile.Instance.HasStoredLevel(special, fromEpisodes: false) && !LevelReader.IsOutdated(special);
        if (level < UserProfile.LastUnlockedLevel || isStored)
        {
            OwnLevelsToCome--;
            return;
        }

        var file = $"Level-{levelName}.xml";
        AskForDocument(
            bucket,
            file,
            document =>
            {
                if (document is null)
                    return;
                SaveLevelFile(DataEncryptor.GetStoredName(file), document);
                OwnLevelsToCome--;
            },
            LevelRoot
        );
    }
}
