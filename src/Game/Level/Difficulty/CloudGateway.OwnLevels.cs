namespace Pelloria.Game;

/// <summary>Level files that were made for one player. Their profile names them: "40_SPL" is the easier form of level 40.</summary>
public sealed partial class CloudGateway
{
    /// <param name="levelName">The level, and its form behind a "_".</param>
    /// <param name="bucket">Where it lies.</param>
    public void DownloadOwnLevel(string levelName, string bucket)
    {
        var level = levelName.Split('_')[0].ToIntOrDefault(0);
        var special = FormattableString.Invariant($"Level-{level}_SPL");
        if (level < UserProfile.LastUnlockedLevel || (UserProfile.Instance.HasStoredLevel(special, false) && !LevelReader.IsOutdated(special)))
        {
            LevelsToDownload--;
            return;
        }

        var file = $"Level-{levelName}.xml";
        AskForDocument(bucket, file, document =>
        {
            if (document is null) return;
            SaveLevelFile(DataEncryptor.GetStoredName(file), document);
            LevelsToDownload--;
        }, LevelRoot);
    }
}
