using System.Xml.Linq;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Downloads levels that were made for this player. The player's row in the cloud names them: "40_SPL" is an easier
/// form of level 40.
/// </summary>
internal static class OwnLevels
{
    /// <summary>
    /// The cloud's folders with these files, for players and for trial builds. They are not mixed up: the one for
    /// players has "test" in its name.
    /// </summary>
    private const string PlayersBucket = "plpayinguserlevelstest",
        TrialBucket = "plpayinguserlevels";

    /// <summary>
    /// The levels that are not here yet, such as "40_SPL". Those that could not be read stay until the next download.
    /// </summary>
    [PerPlayer]
    private static readonly HashSet<string> Missing = [];

    internal static int MissingCount => Missing.Count;

    /// <summary>Fetches the level files that the row names for this player, such as "40_SPL,52_SPL".</summary>
    internal static void DownloadListedIn(Row row)
    {
        var names = row.Text(ProfileColumn.OwnLevels);
        if (names is "" or CloudRow.MissingText)
            return;
        var levels = names.Trim().Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (levels.Length > 0)
            Download(levels, CloudBuild.IsTrial ? TrialBucket : PlayersBucket);
    }

    /// <param name="levelNames">Such as "40_SPL".</param>
    /// <param name="bucket">The cloud's folder that has the files.</param>
    internal static void Download(IReadOnlyCollection<string> levelNames, string bucket)
    {
        var needed = levelNames.Where(IsNeeded).ToList();
        Missing.Clear();
        Missing.UnionWith(needed);
        foreach (var levelName in needed)
            DownloadLevel(levelName, bucket);
    }

    /// <summary>
    /// False if the player has passed the level, or the device has an easier form of it that is not out of date.
    /// </summary>
    private static bool IsNeeded(string levelName)
    {
        var level = levelName.Split('_')[0].ToIntOrDefault(0);
        if (level < UserProfile.LastUnlockedLevel)
            return false;
        var easierForm = FormattableString.Invariant($"Level-{level}_SPL");
        return !DownloadedLevels.Has(easierForm, fromEpisodes: false) || DownloadHistory.IsOutdated(easierForm);
    }

    private static void DownloadLevel(string levelName, string bucket)
    {
        var file = $"Level-{levelName}.xml";
        CloudDocuments.Download(bucket, file, Store, DownloadedLevels.RootName);

        void Store(XDocument? document)
        {
            if (document is null)
                return;
            DownloadedLevels.Save(DataEncryptor.GetStoredName(file), document);
            Missing.Remove(levelName);
        }
    }
}
