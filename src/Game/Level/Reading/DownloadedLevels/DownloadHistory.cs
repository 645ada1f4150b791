using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the game notes about each level file that was downloaded to replace one of its own. A file is not played if the
/// level in it turned out to be faulty, or if an update of the game has brought a newer one.
/// </summary>
internal static class DownloadHistory
{
    /// <summary>
    /// The last version whose levels a download replaces if nothing is noted about it: older versions of the game noted
    /// nothing.
    /// </summary>
    private const int LastReplacedWithoutNote = 12;

    /// <summary>
    /// Settings whose keys begin like this belong to the device, as the files do: they stay when somebody else logs in.
    /// So the version of a file, which is no fault, has such a key, too.
    /// </summary>
    internal const string DeviceKeyStart = "FaultyLevel_";

    /// <param name="levelName">The name of the file without its ending, such as "Level-12_SPL".</param>
    internal static bool MayBePlayed(string levelName) =>
        !Settings.Has(FaultKey(StoredName(levelName))) && !IsOutdated(levelName);

    /// <summary>
    /// The levels that came with the game are newer than this download: it replaced those of version 15, for example,
    /// and an update has brought version 16.
    /// </summary>
    internal static bool IsOutdated(string levelName)
    {
        var lastReplaced = Settings.GetInt(VersionKey(StoredName(levelName)), LastReplacedWithoutNote);
        return lastReplaced < LevelFixes.IncludedVersion;
    }

    /// <summary>
    /// From now on the file is not played. It stays all the same, for if it were deleted, it would be fetched again.
    /// </summary>
    internal static void MarkFaulty(string levelName) => Settings.SetInt(FaultKey(StoredName(levelName)), 1);

    /// <summary>A new file has taken the place of an old one, and the notes about that no longer hold.</summary>
    /// <param name="storedName">What the file is called in the player's folder.</param>
    /// <param name="lastReplaced">Builds up to this <see cref="LevelFixes.IncludedVersion"/> play the file in place of
    /// their own level.</param>
    internal static void RecordNewFile(string storedName, int lastReplaced)
    {
        Settings.Delete(FaultKey(storedName));
        Settings.SetInt(VersionKey(storedName), lastReplaced);
    }

    internal static string StoredName(string levelName) => DataEncryptor.GetStoredName(levelName + ".xml");

    /// <summary>Settings key: there if the level in this file is faulty.</summary>
    private static string FaultKey(string storedName) => DeviceKeyStart + storedName;

    /// <summary>Settings key: the last version of the game's own levels that this file replaces.</summary>
    private static string VersionKey(string storedName) => DeviceKeyStart + "Version_" + storedName;
}
