using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the folders in which players who have left this device have their files. Each also holds the player's
/// settings, which say whose it is.
/// </summary>
internal static partial class ArchiveFolders
{
    /// <summary>Lies in the game's data folder, and holds a folder for each player who has left.</summary>
    internal const string Name = "left";

    // ---- The players ----

    /// <summary>
    /// All players who have left something here, the last one first. Their rows may have ended since, while they played
    /// elsewhere.
    /// </summary>
    internal static IReadOnlyList<KnownRows> Players =>
        [.. AllSettings.Select(KnownRows.Of).Where(one => one.PlayerId.Length > 0)];

    /// <summary>The settings in all folders, those of the player who left last first.</summary>
    internal static IReadOnlyList<IReadOnlyDictionary<string, object>> AllSettings =>
        [.. All.OrderDescending(StringComparer.Ordinal).Select(ReadSettings).Where(one => one.Count > 0)];

    /// <summary>The id of the player whose files lie in a folder.</summary>
    internal static string IdOf(string folder) => RowsOf(folder).PlayerId;

    /// <summary>All rows by which that player is known.</summary>
    internal static KnownRows RowsOf(string folder) => KnownRows.Of(ReadSettings(folder));

    private static IReadOnlyDictionary<string, object> ReadSettings(string folder)
    {
        var file = Path.Combine(folder, PlayerArchive.SettingsFile);
        try
        {
            if (File.Exists(file))
                return SettingsFormat.Parse(File.ReadAllText(file));
        }
        catch (Exception e) when (e is JsonException or FormatException or IOException or UnauthorizedAccessException)
        {
            // One damaged folder must not keep anybody from logging in.
            Log.Warn($"{file} cannot be read: {e.Message}");
        }

        return new Dictionary<string, object>();
    }

    // ---- The folders ----

    /// <summary>The player's newest folder: the names begin with the time.</summary>
    internal static string? FindNewestOf(string player) =>
        FindAllOf(player).Order(StringComparer.Ordinal).LastOrDefault();

    /// <summary>The folders of one player; none for an empty id.</summary>
    internal static IEnumerable<string> FindAllOf(string player) =>
        player.Length > 0 ? All.Where(folder => IdOf(folder) == player) : [];

    /// <summary>The folders of all players who have left; none if the game keeps no files.</summary>
    internal static string[] All
    {
        get
        {
            if (Stage.Current.DataFolder is not { } data)
                return [];
            var left = Path.Combine(data, Name);
            return IsRealFolder(left) ? Array.FindAll(Directory.GetDirectories(left), IsRealFolder) : [];
        }
    }

    /// <summary>False for a link: what lies behind it is not the game's.</summary>
    internal static bool IsRealFolder(string folder) =>
        Directory.Exists(folder) && new DirectoryInfo(folder).LinkTarget is null;

    /// <summary>Whether the game has made a folder in "left"; the player may have put others there.</summary>
    internal static bool IsDated(string folder) => Dated().IsMatch(Path.GetFileName(folder));

    /// <summary>The game ended while it filled the folder: the settings, which come last, are missing.</summary>
    internal static bool IsIncomplete(string folder) =>
        IsDated(folder) && !File.Exists(Path.Combine(folder, PlayerArchive.SettingsFile));

    /// <summary>
    /// Makes the name of a folder for a player who leaves now: the time and the end of their id, such as "2027-01-02
    /// 18-30-00 a1b2".
    /// </summary>
    internal static string MakeName(string player)
    {
        const int lettersOfId = 4;
        // The id comes from outside, and may hold what no name of a folder can.
        var end =
            player.Length > lettersOfId
                ? string.Concat(player.Where(char.IsAsciiLetterOrDigit).TakeLast(lettersOfId))
                : "";
        var time = Clock.Utc.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture);
        return $"{time} {(end.Length > 0 ? end : "guest")}";
    }

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d")]
    private static partial Regex Dated();
}
