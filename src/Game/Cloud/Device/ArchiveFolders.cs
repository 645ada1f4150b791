using System.Text.Json;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the folders of players who have left this device, and says whose they are. The settings in a folder name its
/// player.
/// </summary>
internal static partial class ArchiveFolders
{
    /// <summary>Lies in the game's data folder, and holds a folder for each player who has left.</summary>
    internal const string Name = "left";

    /// <summary>
    /// All who have left something here, the last one first. Their rows may have ended since, while they played
    /// elsewhere.
    /// </summary>
    internal static IReadOnlyList<KnownRows> Players =>
        [
            .. All.OrderByDescending(one => one.Folder, StringComparer.Ordinal)
                .Select(one => KnownRows.Of(one.Settings))
                .Where(one => one.PlayerId.Length > 0),
        ];

    /// <summary>All that has been left here, with its settings.</summary>
    internal static IReadOnlyList<(string Folder, IReadOnlyDictionary<string, object> Settings)> All
    {
        get
        {
            if (Stage.Current.DataFolder is not { } data)
                return [];
            var all = FoldersIn(data).Select(folder => (Folder: folder, Settings: SettingsOf(folder)));
            return [.. all.Where(one => one.Settings.Count > 0)];
        }
    }

    /// <summary>The player's newest folder: the names begin with the time.</summary>
    internal static string? NewestOf(string player) =>
        Stage.Current.DataFolder is { } data
            ? FoldersOf(data, player).Order(StringComparer.Ordinal).LastOrDefault()
            : null;

    /// <summary>The folders of one player; none for an empty id.</summary>
    internal static IEnumerable<string> FoldersOf(string data, string player) =>
        player.Length > 0 ? FoldersIn(data).Where(folder => IdOf(folder) == player) : [];

    /// <summary>The folders of all players who have left.</summary>
    internal static string[] FoldersIn(string data)
    {
        var left = Path.Combine(data, Name);
        return IsRealFolder(left) ? Array.FindAll(Directory.GetDirectories(left), IsRealFolder) : [];
    }

    /// <summary>Whether a folder is really here. What lies behind a link is not the game's.</summary>
    internal static bool IsRealFolder(string folder) =>
        Directory.Exists(folder) && new DirectoryInfo(folder).LinkTarget is null;

    /// <summary>Whether the game has made a folder in "left"; the player may have put others there.</summary>
    internal static bool IsDated(string folder) => Dated().IsMatch(Path.GetFileName(folder));

    /// <summary>Whether the game ended while a folder was filled.</summary>
    internal static bool IsHalf(string folder) =>
        IsDated(folder) && !File.Exists(Path.Combine(folder, PlayerArchive.SettingsFile));

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d")]
    private static partial Regex Dated();

    /// <summary>The id of the player whose files lie in a folder.</summary>
    internal static string IdOf(string folder) => RowsOf(folder).PlayerId;

    /// <summary>All rows by which that player is known.</summary>
    internal static KnownRows RowsOf(string folder) => KnownRows.Of(SettingsOf(folder));

    private static IReadOnlyDictionary<string, object> SettingsOf(string folder)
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
}
