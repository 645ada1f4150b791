using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides whether a downloaded level file may be played. A file is passed over if the level in it turned out to be
/// faulty, or if an update of the game has brought a newer one.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// Older versions of the game noted nothing about their downloads. These replace the game's own levels up to this
    /// version.
    /// </summary>
    private const int LastReplacedWithoutNote = 12;

    /// <summary>
    /// Levels that came with the game and could not be played. They are tried again when the game has been started
    /// anew, as an update may have mended them.
    /// </summary>
    private static readonly HashSet<(string Name, string Form)> FaultyForms = [];

    /// <summary>
    /// This level turned out to be faulty. From now on the player gets another form of it, or, in place of a download,
    /// the file that came with the game. The download itself stays, for if it were deleted, it would be fetched again.
    /// </summary>
    public void PassOver()
    {
        if (source?.Download is { } name)
            Settings.SetInt(FaultKey(StoredName(name)), 1);
        // Levels of events have the same numbers as those of the road.
        else if (source is not null && UserProfile.PlayedEventName.Length == 0)
            FaultyForms.Add((source.Name, source.Form));
    }

    /// <summary>
    /// Called when a new file has been stored under this name: the notes about the old one no longer hold.
    /// </summary>
    /// <param name="lastReplaced">The last <see cref="Constants.LastLevelFileVersion"/> whose own levels are older than
    /// this file.</param>
    public static void TryDownloadAgain(string storedName, int lastReplaced)
    {
        Settings.Delete(FaultKey(storedName));
        Settings.SetInt(VersionKey(storedName), lastReplaced);
    }

    /// <summary>The downloaded document of a level; null if there is none that may be played.</summary>
    private static XDocument? ReadDownload(string name)
    {
        var isFaulty = Settings.Has(FaultKey(StoredName(name)));
        return isFaulty || IsOutdated(name) ? null : StoredLevels.Read(name, fromEpisodes: false);
    }

    /// <summary>The levels that came with the game are newer than this download.</summary>
    internal static bool IsOutdated(string name) =>
        Settings.GetInt(VersionKey(StoredName(name)), LastReplacedWithoutNote) < Constants.LastLevelFileVersion;

    private static string StoredName(string name) => DataEncryptor.GetStoredName(name + ".xml");

    /// <summary>Settings key: there if the level in this file is faulty.</summary>
    private static string FaultKey(string storedName) => "FaultyLevel_" + storedName;

    /// <summary>
    /// Settings key: the last version of the game's own levels that this file replaces. It begins like
    /// <see cref="FaultKey"/>, because settings with that beginning belong to the device, as the files do: they stay
    /// when somebody else logs in.
    /// </summary>
    private static string VersionKey(string storedName) => FaultKey("Version_" + storedName);
}
