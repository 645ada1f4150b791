namespace Pelloria.Game;

/// <summary>Level files that were made for one player. Their profile names them: "40_SPL" is the easier form of level 40.</summary>
public sealed partial class DataBaseManager
{
    /// <param name="levelnumber">The level, and its form behind a "_".</param>
    /// <param name="bucketname">Where it lies.</param>
    public void DownloadPayingUserLevelXML(string levelnumber, string bucketname)
    {
        var level = levelnumber.Split('_')[0].TryParseInt(0);
        var special = FormattableString.Invariant($"Level-{level}_SPL");
        if (level < UserProfile.LastUnlokedLevel || (UserProfile.instance.CheckIfLevelExists(special, false) && !LevelReader.IsOutdated(special)))
        {
            totalLevelsToBeDownloaded--;
            return;
        }

        var file = $"Level-{levelnumber}.xml";
        AskForDocument(bucketname, file, document =>
        {
            if (document is null) return;
            SaveXMLToDataPath(DataEncryptor.GetEncryptedString(file), document);
            totalLevelsToBeDownloaded--;
        }, LevelRoot);
    }
}
