using System.Text.Json;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says whose files lie in the folders of <see cref="ArchiveFolders"/>: each also holds the settings of the player who
/// has left this device, and these know their ids. Every question reads them from disk: there are few such folders, and
/// hardly anything but a login asks.
/// </summary>
internal static class ArchiveOwners
{
    /// <summary>
    /// All players who have left something here, the last one first. Their rows may have ended since, while they played
    /// elsewhere.
    /// </summary>
    internal static IReadOnlyList<KnownRows> All =>
        [.. AllSettings.Select(KnownRows.FromSettings).Where(one => one.PlayerId.Length > 0)];

    /// <summary>The settings in all folders, those of the player who left last first.</summary>
    internal static IReadOnlyList<IReadOnlyDictionary<string, object>> AllSettings =>
        [
            .. ArchiveFolders
                .All.OrderDescending(StringComparer.Ordinal)
                .Select(ReadSettings)
                .Where(one => one.Count > 0),
        ];

    // ---- One player ----

    /// <summary>The player's newest folder: the names begin with the time.</summary>
    internal static string? NewestFolderOf(string player) =>
        FoldersOf(player).Order(StringComparer.Ordinal).LastOrDefault();

    /// <summary>None for an empty id.</summary>
    internal static IEnumerable<string> FoldersOf(string player) =>
        player.Length > 0 ? ArchiveFolders.All.Where(folder => IdIn(folder) == player) : [];

    // ---- One folder ----

    /// <summary>The id of the player whose files lie there.</summary>
    internal static string IdIn(string folder) => RowsIn(folder).PlayerId;

    /// <summary>All rows by which that player is known.</summary>
    internal static KnownRows RowsIn(string folder) => KnownRows.FromSettings(ReadSettings(folder));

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
}
