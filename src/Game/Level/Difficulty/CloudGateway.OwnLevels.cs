namespace Pelloria.Game;

/// <summary>Level files that were made for one player. Their profile names them: "40_SPL" is the easier form of level 40.</summary>
public sealed partial class CloudGateway
{
    /// <summary>Files still to be fetched or passed over.</summary>
    internal int OwnLevelsToCome { get; private set; }

    internal void DownloadOwnLevels(IReadOnlyCollection<string> levels, string bucket)
    {
        OwnLevelsToCome = levels.Count;
        foreach (var level in levels) DownloadOwnLevel(level, bucket);
    }

    /// <param name="levelName">The level, and its form behind a "_".</param>
    /// <param name="bucket">Where it lies.</param>
    private void DownloadOwnLevel(string levelName, string bucket)
    {
        var level = levelName.Split('_')[0].ToIntOrDefault(0);
        var special = FormattableString.Invariant($"Level-{level}_SPL");
        if (level < UserProfile.LastUnlockedLevel || (UserProfile.Instance.HasStoredLevel(special, false) && !LevelReader.IsOutdated(special)))
        {
            OwnLevelsToCome--;
            return;
        }

        var file = $"Level-{levelName}.xml";
        AskForDocument(bucket, file, document =>
        {
            if (document is null) return;
            SaveLevelFile(DataEncryptor.GetStoredName(file), document);
            OwnLevelsToCome--;
        }, LevelRoot);
    }
}
